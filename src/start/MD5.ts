import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

export class MD5 {
  static hex_md5(text: string): string {
    return bytesToHex(md5(utf8ToBytes(text)));
  }
}
