import { DELTA, decrypt, encrypt } from '../../start/xxtea';
import { BaseClass } from '../base';

/** Cipher for frames that are encrypted with the key of the login. */
export class XxteaUtils extends BaseClass {
  readonly delta = DELTA;

  encryptStrToByte(text: string, key: string): Uint8Array | undefined {
    return encrypt(text, key);
  }

  decryptByte(bytes: Uint8Array, key: string): string | undefined {
    return decrypt(bytes, key);
  }
}
