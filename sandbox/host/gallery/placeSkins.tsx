import { ROAD } from '../../../resource/art/places/spots';
import { Scene, Station } from '../../../resource/skins/shared';

/** Pictures of the stages: a building, and whether the stage is cleared, next or locked. */
const STAGE_PICTURES = [
  'tent_cleared',
  'village_cleared',
  'gate_cleared',
  'cave_next',
  'ship_locked',
  'hall_locked',
  'tower_locked',
];

/** Example of a map with stages. The skin of a mode's map needs no more than this. */
export const MapSkin = () => (
  <skin width="100%" height="100%">
    <Scene picture="scene_map_spring_jpg">
      {ROAD.map((spot, index) => (
        <Station spot={spot} picture={`img${index}`} source={`prop_${STAGE_PICTURES[index]}_png`} />
      ))}
    </Scene>
  </skin>
);
