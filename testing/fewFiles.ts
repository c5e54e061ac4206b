import { gzipSync } from 'node:zlib';

/** Mocks a host that has only these files, and no pictures. Tables are compressed. */
export const fewFiles = (files: Record<string, unknown>) => ({
  async bytes(url: string): Promise<ArrayBuffer> {
    const name = url.replace(/^.*\//, '');
    const text = new TextEncoder().encode(JSON.stringify(files[name]));
    return new Uint8Array(name.endsWith('.bz') ? gzipSync(text) : text).buffer;
  },
  picture: () => Promise.reject(new Error('no pictures')),
});
