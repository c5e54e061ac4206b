import { DELTA, decrypt, encrypt } from '../../start/xxtea';
import { BaseClass } from '../base';

/** The cipher of frames that are enciphered under the key of the login. */
export class XxteaUtils extends BaseClass {
  readonly delta = DELTA;

  encryptStrToByte(text: string, key: string): Uint8Array | undefined {
    return encrypt(text, key);
  }

  decryptByte(bytes: Uint8Array, key: string): string | undefined {
    return decrypt(bytes, key);
  }
}
