import type { Painter, Painters } from './painters';
import { map, WHOLE } from './sceneLands';
import type { Season } from './sky';
import { MARCH, SCENE } from './spots';

/** As wide as the design: two stand side by side. */
const half = (season: Season, seed: number): Painter => ({
  size: [SCENE.width, SCENE.height],
  draw(c) {
    c.translate((SCENE.width - WHOLE.width) / 2, 0);
    map(season, seed, MARCH).draw(c, WHOLE.width, SCENE.height);
  },
});

export const northernExpeditionPictures: Painters = {
  bz_bg_qishan_jpg: half('autumn', 31),
  bz_bg_changan_jpg: half('snow', 57),
};
