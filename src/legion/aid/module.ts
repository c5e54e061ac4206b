import { App } from '../../core/App';
import type { Jump } from '../../core/contributions';
import { defineModule } from '../../core/module';
import { UnioEvent } from '../UnioEvent';
import type { UnioModel } from '../UnioModel';

const HELP = 30912;
const OTHERS = 30916;

const unio = (): UnioModel => App.UserData.unio;

const dot = (test: () => boolean) => ({ on: [UnioEvent.LEFION_RED], test });

/** Returns a jump to a view. Players without a legion are offered to join one. */
const leads = (view: number, ...args: unknown[]): Jump => ({
  run: () => App.CtrlMgr.getCtrl(10016)?.openUnioCorrelation(view, true, args),
});

/** Members' contributions to the legion and to each other: activity, donations, help and blessings. */
export default defineModule({
  reds: {
    legionActive: dot(() => unio().unioACtiveRed()),
    legionDonation: dot(() => unio().unioDonationRed()),
    legionHelp: dot(() => unio().unioHelpRed()),
    legionBless: dot(() => unio().unioBiHuRed()),
  },
  jumps: {
    1503: leads(30919),
    1504: leads(30911),
    1505: leads(30913),
    1506: leads(HELP),
    1508: leads(HELP, OTHERS),
  },
  legionViews: [30911, 30912, 30913, 30919],
});
