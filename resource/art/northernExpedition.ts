import type { Painters } from './painters';
import { map } from './sceneLands';
import { MARCH } from './spots';

export const northernExpeditionPictures: Painters = {
  bz_bg_qishan_jpg: map('autumn', 31, MARCH),
  bz_bg_changan_jpg: map('snow', 57, MARCH),
};
