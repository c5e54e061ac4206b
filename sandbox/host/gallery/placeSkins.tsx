import { ROAD } from '../../../resource/art/places/spots';
import { Scene, Station } from '../../../resource/skins/shared';

const THINGS = [
  'tent_cleared',
  'village_cleared',
  'gate_cleared',
  'cave_next',
  'ship_locked',
  'hall_locked',
  'tower_locked',
];

/** A map with its stages. A mode needs only these lines for it. */
export const MapSkin = () => (
  <skin width="100%" height="100%">
    <Scene picture="scene_map_spring_jpg">
      {ROAD.map((spot, index) => (
        <Station spot={spot} picture={`img${index}`} source={`prop_${THINGS[index]}_png`} />
      ))}
    </Scene>
  </skin>
);
