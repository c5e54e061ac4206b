import type { Reporter, TestModule } from 'vitest/node';

/** Sends the parent process the progress and the results of the unit tests, at first and after each file. */
export default class TestProgress implements Reporter {
  readonly progress = { files: 0, ended: 0, passed: 0, failed: 0 };

  onTestRunStart(files: readonly unknown[]): void {
    this.progress.files = files.length;
    process.send?.(this.progress);
  }

  onTestModuleEnd({ children }: TestModule): void {
    this.progress.ended++;
    this.progress.passed += [...children.allTests('passed')].length;
    this.progress.failed += [...children.allTests('failed')].length;
    process.send?.(this.progress);
  }
}
