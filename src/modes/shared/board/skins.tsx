import { CELL } from '../../../../resource/art/places/spots';
import { ALL, MIDDLE } from '../../../../resource/skins/shared';

export const BoardTileSkin = () => (
  <skin width={CELL} height={CELL}>
    <image id="ground" {...ALL} />
    <image id="thing" width="84%" height="84%" {...MIDDLE} />
  </skin>
);
