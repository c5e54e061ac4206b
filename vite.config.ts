import { defineConfig, loadEnv, type Plugin } from 'vite';

const HERE = import.meta.dirname;

/**
 * The built page runs its own scripts only. It may ask the account server, and any game server: their addresses come with
 * the login.
 */
function policy(accountUrl: string | undefined): Plugin {
  const account = accountUrl ? new URL(accountUrl).origin : 'http: https:';
  const content = [
    "default-src 'none'",
    "script-src 'self'",
    "style-src 'self'",
    "img-src 'self' data:",
    "font-src 'self'",
    `connect-src 'self' ${account} ws: wss:`,
  ].join('; ');
  return {
    name: 'policy',
    apply: 'build',
    configResolved({ logger }) {
      if (!accountUrl) logger.warn('Without VITE_ACCOUNT_URL the page asks the stand-in on the port after its own.');
    },
    transformIndexHtml: () => [
      { tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content }, injectTo: 'head-prepend' },
    ],
  };
}

export default defineConfig(({ mode }) => ({
  root: 'sandbox/host',
  // Any folder of any host.
  base: './',
  envDir: HERE,
  // A missing file is an error, not the start page.
  appType: 'mpa',
  publicDir: '../../build/public',
  plugins: [policy(loadEnv(mode, HERE)['VITE_ACCOUNT_URL'])],
  resolve: {
    // The scan for libraries asks for the development one too.
    alias: [{ find: /^skin\/jsx-(dev-)?runtime$/, replacement: `${HERE}/src/engine/skin/jsx-runtime.ts` }],
  },
  // Skins are built as in the resource build.
  oxc: { jsx: { runtime: 'automatic', importSource: 'skin', development: false } },
  server: { fs: { allow: ['../..'] } },
  build: { outDir: '../../build/dist', emptyOutDir: true, target: 'es2022' },
}));
