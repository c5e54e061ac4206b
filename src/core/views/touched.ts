import { clock, type Group, stage, type TouchEvent } from '../../engine';
import { App } from '../App';
import { ObjectPool } from '../ObjectPool';

/** When the player last touched the stage or a screen closed, by the engine's clock. */
export const lastTouch = { at: 0 };

/** Shows a ring at the point of the touch. */
export function addClickEffect({ stageX, stageY }: TouchEvent): void {
  lastTouch.at = clock.now;
  const spot = ObjectPool.pop<Group>('Group');
  Object.assign(spot, { x: stageX, y: stageY, touchEnabled: false, touchChildren: false });
  stage.addChild(spot);
  const done = () => {
    spot.removeFromParent();
    spot.x = spot.y = 0;
    ObjectPool.push(spot);
  };
  void App.MCUtils.addUIEffect(spot, 'jiemian_dianji', 0, 0, 1, done);
}
