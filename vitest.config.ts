import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: {
    alias: {
      'skin/jsx-runtime': new URL('./src/engine/skin/jsx-runtime.ts', import.meta.url).pathname,
      'virtual:openings': new URL('./sandbox/testing/openings.ts', import.meta.url).pathname,
    },
  },
  // Skins are built as in the resource build.
  oxc: { jsx: { runtime: 'automatic', importSource: 'skin', development: false } },
  test: {
    include: [
      ...['src/**/*.test.ts', 'sandbox/**/*.test.ts', 'tools/**/*.test.ts', 'resource/**/*.test.ts'],
      // Long ones, on request.
      ...(process.env['WALK'] === undefined ? [] : ['tools/walks/*.walk.ts']),
    ],
    isolate: false,
    setupFiles: [
      'sandbox/testing/fresh.ts',
      'src/engine/node.ts',
      'sandbox/testing/time.ts',
      'sandbox/testing/faults.ts',
    ],
    // A busy machine lets a test of some milliseconds stand still for seconds.
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
});
