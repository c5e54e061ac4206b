import type { Painters } from './painters';
import { MARCH } from './places/spots';
import { map } from './scenes/lands';

export const northernExpeditionPictures: Painters = {
  bz_bg_qishan_jpg: map('autumn', 31, MARCH),
  bz_bg_changan_jpg: map('snow', 57, MARCH),
};
