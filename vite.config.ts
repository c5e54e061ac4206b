import { defineConfig } from 'vite';

export default defineConfig({
  root: 'sandbox/host',
  // A missing file is an error, not the start page.
  appType: 'mpa',
  publicDir: '../../build/public',
  resolve: {
    // The scan for libraries asks for the development one too.
    alias: [
      {
        find: /^skin\/jsx-(dev-)?runtime$/,
        replacement: new URL('./src/engine/skin/jsx-runtime.ts', import.meta.url).pathname,
      },
    ],
  },
  // Skins are built as in the resource build.
  oxc: { jsx: { runtime: 'automatic', importSource: 'skin', development: false } },
  server: { fs: { allow: ['../..'] } },
  build: { outDir: '../../build/dist', emptyOutDir: true, target: 'es2022' },
});
