import { App } from '../../core/App';
import type { Jump } from '../../core/contributions';
import { defineModule } from '../../core/module';
import { UnioEvent } from '../UnioEvent';
import type { UnioModel } from '../UnioModel';

const HELP = 30912;
const OTHERS_REQUESTS = 30916;

const unio = (): UnioModel => App.UserData.unio;

const redRule = (test: () => boolean) => ({ on: [UnioEvent.LEFION_RED], test });

/** Returns a jump to a view. Players without a legion are offered to join one. */
const jumpTo = (view: number, ...args: unknown[]): Jump => ({
  run: () => App.CtrlMgr.getCtrl(10016)?.openUnioCorrelation(view, true, args),
});

/** Members' contributions to the legion and to each other: activity, donations, help and blessings. */
export default defineModule({
  reds: {
    legionActive: redRule(() => unio().unioACtiveRed()),
    legionDonation: redRule(() => unio().unioDonationRed()),
    legionHelp: redRule(() => unio().unioHelpRed()),
    legionBless: redRule(() => unio().unioBiHuRed()),
  },
  jumps: {
    1503: jumpTo(30919),
    1504: jumpTo(30911),
    1505: jumpTo(30913),
    1506: jumpTo(HELP),
    1508: jumpTo(HELP, OTHERS_REQUESTS),
  },
  legionViews: [30911, 30912, 30913, 30919],
});
