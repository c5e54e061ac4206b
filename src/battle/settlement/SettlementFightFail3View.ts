import { App } from '../../core/App';
import { GuideEvent } from '../../guide/GuideEvent';
import { GuideUtil } from '../../guide/GuideUtil';
import type { CommonListBase } from '../../ui';
import { listIn } from '../../ui/listIn';
import { Row } from '../../ui/row';
import { withSkin } from '../../ui/withSkin';
import { BattleConfig } from '../BattleConfig';
import { type FightAward, withEnding } from './FightEndView';

/** A suggestion for growing stronger. */
interface Advice {
  icon: string;
  txtnumber: number;
  /** Target of the button. Without one, it only closes the screen. */
  jumpid?: number;
  go: (jump?: number) => void;
}

interface DefeatRow {
  /** "from,to", or only the lowest level. */
  lv: string;
  icon: string;
  desc: string;
  turn: string;
}

const NO_LIMIT = 1000;
/** Steps of the tutorial that continue after a defeat. */
const STEPS_AFTER_DEFEAT = [72, 73];

export class SettlementFightFailItemRender extends withSkin(Row<Advice>, 'SettlementFightFailItemRenderSkin') {
  protected draw({ icon, txtnumber, jumpid, go }: Advice): void {
    this.icon.source = icon;
    this.tiplv.textFlow = App.tr2(txtnumber);
    this.gobtn.label = App.tr(16007);
    this.scope.tap(this.gobtn, () => go(jumpid));
  }
}

/** Returns suggestions for growing stronger at this level. */
export function adviceFor(level: number): Omit<Advice, 'go'>[] {
  const row = (Object.values(BattleConfig.defeat) as DefeatRow[]).find(({ lv }) => {
    const [from = 0, to = NO_LIMIT] = String(lv).split(',').map(Number);
    return from <= level && level <= to;
  });
  if (!row) return [];
  const icons = row.icon.split(';').filter(Boolean);
  const [texts, jumps] = [row.desc, row.turn].map(list => String(list).split(',').map(Number));
  return icons.map((icon, index) => ({
    icon,
    txtnumber: texts![index]!,
    jumpid: jumps![index],
  }));
}

/** The default screen after a defeat, with suggestions for growing stronger. */
export class SettlementFightFail3View extends withEnding('SettlementFightFail3Skin', {
  won: false,
  args: 'short',
  words: { desc1: 3212 },
}) {
  declare commonList: CommonListBase<any>;

  protected override parseArguments(...args: unknown[]): FightAward {
    return { ...super.parseArguments(...args), delaysClosedEvent: true };
  }

  protected override get holder(): undefined {
    return undefined;
  }

  protected override fill(): void {
    super.fill();
    this.commonList = listIn<Advice>(this.scope, this.listgp, { row: SettlementFightFailItemRender, gap: 0 });
    const go = (jump?: number) => this.followAdvice(jump);
    this.commonList.refreshList(adviceFor(App.UserData.avatar.avatarInfo.l).map(advice => ({ ...advice, go })));
    App.EventMgr.event(GuideEvent.GUIDE_FIGHT_FAIL);
  }

  /** The countdown always runs after a defeat, even if the player has turned automatic fights off. */
  protected override closesByItself(): boolean {
    return true;
  }

  override close(): void {
    super.close();
    continueTutorialAfterDefeat();
  }
}

/** Continues the tutorial if it is waiting for the end of a defeat. */
export function continueTutorialAfterDefeat(): void {
  const hand = GuideUtil.GUIDE_HAND;
  if (!hand) return;
  const { stepconf } = hand;
  if (!stepconf || stepconf === -1 || STEPS_AFTER_DEFEAT.includes(stepconf.step))
    App.EventMgr.event(GuideEvent.GUIDE_DO_NEXT_STEP, -1);
}
