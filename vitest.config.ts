import type { Plugin } from 'vitest/config';
import { defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** What gathers files by their names is read anew each time: it changes with them. */
const gatherers: Plugin = {
  name: 'gatherers',
  configureVitest: ({ experimental_defineCacheKeyGenerator: keyBy }) =>
    keyBy(({ sourceCode }) => (sourceCode.includes('import.meta.glob') ? false : undefined)),
};

/** These take longest: at the end, one of them would keep a single core busy while all others rest. */
const LONGEST = [
  'tools/walks/twice',
  'src/activity/framework/sales',
  'src/activity/life',
  'tools/walks/taps',
  'tools/walks/covered',
  'tools/beginning',
  'src/core/odd',
];

class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const place = ({ moduleId }: TestSpecification) => {
      const at = LONGEST.findIndex(name => moduleId.includes(name));
      return at < 0 ? LONGEST.length : at;
    };
    return (await super.sort(files)).sort((a, b) => place(a) - place(b));
  }
}

export default defineConfig({
  plugins: [gatherers],
  resolve: {
    alias: {
      'skin/jsx-runtime': new URL('./src/engine/skin/jsx-runtime.ts', import.meta.url).pathname,
      'virtual:view-args': new URL('./testing/viewArgs.ts', import.meta.url).pathname,
    },
  },
  // Skins are built as in the resource build.
  oxc: { jsx: { runtime: 'automatic', importSource: 'skin', development: false } },
  test: {
    include: [
      '{src,sandbox,tools,resource,docs}/**/*.test.ts',
      // Long ones, on request.
      ...(process.env['WALK'] === undefined ? [] : ['tools/walks/*.walk.ts']),
    ],
    isolate: false,
    sequence: { sequencer: LongestFirst },
    // Starting the whole game takes some two thousand modules, of which hardly any has changed.
    experimental: { fsModuleCache: true, fsModuleCachePath: 'build/cache/modules' },
    setupFiles: ['testing/fresh.ts', 'src/engine/host/node.ts', 'testing/time.ts', 'testing/faults.ts'],
    // A machine on which others work too lets a test of seconds stand still for a minute.
    testTimeout: 120_000,
    hookTimeout: 120_000,
  },
});
