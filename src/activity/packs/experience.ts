import { App } from '../../core/App';
import { SWEEP_PRIVILEGE } from '../../core/views/screens';
import { idle } from '../../idle/IdleModel';
import { JumpUtils, SWEEP_JUMP } from '../../ui';

/**
 * Called if the player's level is too low for a pack. Leads to the campaign's sweeps, which give experience, or to the
 * offer of the privilege for sweeps if the player does not have it.
 */
export function leadToExperience(): void {
  // `scd` is the remaining time of the privilege.
  if (idle().scd > 0) void JumpUtils.jumpToView(SWEEP_JUMP);
  else App.ViewMgr.open(SWEEP_PRIVILEGE);
}
