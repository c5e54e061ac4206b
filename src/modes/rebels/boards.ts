import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { BaseUiView } from '../../core/views/BaseUiView';
import { TIMED_HALL } from '../../core/views/screens';
import {
  type BoardRules,
  DateUtils,
  DialogView,
  escapeText,
  listIn,
  type Place,
  type PrizeLine,
  prizeRow,
  Row,
  StringUtils,
  showBoard,
  showMedal,
  showPlace,
  TabWindow,
  withSkin,
} from '../../ui';
import { prizeTables } from '../shared/prizeTables';
import { type LeaderAttack, RebelsPhase, rebelInvade, strategyOf } from './mode';

const DATE_FORMAT = 2;
const DAYS_FORMAT = 5;

/** Ranking by damage to the leader. It has a request of its own, which needs no `type`. */
const DAMAGE_RANKING: BoardRules = {
  type: 0,
  load: ({ currPage, size }) => rebelInvade.proxy.ranks(currPage, size),
};

// ---- preview --------------------------------------------------------------------------------------------------------

export class RebelInvadePreItemRenderer extends withSkin(Row<Place>, 'RebelInvadePreItemRendererSkin') {
  protected draw({ r, n, sn, p }: Place): void {
    showPlace(r, this.lbRank, this.imgRank, 'com_img_zdl');
    this.lbNum.text = StringUtils.getResourcesStr(p);
    this.lbName.text = App.tr(18524, n, sn);
    this.imgBg.visible = r % 2 === 0;
  }
}

/** Ranking of the last invasion, and the start of the next one. */
export class RebelInvadePreView extends withSkin(DialogView, 'RebelInvadePreSkin', 'release_rebelinvadepre') {
  protected override readonly dialog = { title: 18500, back: TIMED_HALL };

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [index, label] of [this.lbStr1, this.lbStr2, this.lbStr3, this.lbStr4].entries())
      label.text = App.tr(18501 + index);
    this.lbStr0.textFlow = App.tr2(18505);
    this.lbHelp.textFlow = App.tr2(18506);
    this.lbNull.text = App.tr(18548);
  }

  override open(): void {
    super.open();
    this.grpNull.visible = false;
    const draw = ({ places }: { places: Place[] }) => {
      this.grpNull.visible = !places.length;
    };
    showBoard(this.scope, this.list, DAMAGE_RANKING, { row: RebelInvadePreItemRenderer, gap: 0, draw });
    rebelInvade.follow(this.scope, () => this.#draw());
  }

  #draw(): void {
    const { st: phase, cd } = rebelInvade.data;
    // When the invasion begins, an invitation appears that opens the leader's window, so the preview closes.
    if (phase !== RebelsPhase.SOON) App.ViewMgr.close(this.viewDesc.key);
    else this.scope.countdown(this.lbStr, cd, { form: DAYS_FORMAT, text: 18507, atZero: { text: 18549 } });
  }
}

// ---- damage ---------------------------------------------------------------------------------------------------------

export class RebelInvadeRankItemRenderer extends withSkin(Row<Place>, 'RebelInvadeRankItemRendererSkin') {
  protected draw({ r, n, sn, p }: Place): void {
    this.lbRank.text = App.tr(18523, r);
    showMedal(r, this.lbRank, this.imgMedal);
    this.lbName.text = App.tr(18524, n, sn);
    this.lbNum.text = StringUtils.getResourcesStr(p);
  }
}

export class RebelInvadeRankHarmView extends withSkin(BaseUiView, 'RebelInvadeRankSkin') {
  override open(): void {
    super.open();
    for (const [index, label] of [this.lbStr0, this.lbStr1, this.lbStr2].entries()) label.text = App.tr(18520 + index);
    this.lbNull.text = App.tr(18548);
    this.#draw();
    const draw = ({ places, me }: { places: Place[]; me?: Place }) => this.#draw(me, !places.length);
    showBoard(this.scope, this.listGrp, DAMAGE_RANKING, { row: RebelInvadeRankItemRenderer, draw });
  }

  #draw(me?: Place, empty = false): void {
    this.grpNull.visible = empty;
    this.lbRank.textFlow = this.lbNum.textFlow = [];
    // The ranking has not loaded yet.
    if (!me) return;
    this.lbRank.textFlow = me.r ? App.tr2(18525, me.r) : App.tr2(18547);
    this.lbNum.textFlow = App.tr2(18526, StringUtils.getResourcesStr(me['p'] ?? 0));
  }
}

export class RebelInvadeRankMainView extends withSkin(TabWindow, 'RebelInvadeRankMainSkin') {
  protected readonly tabs = [{ view: 49002, cls: 'RebelInvadeRankHarmView', text: 18519, title: 18519 }];
}

// ---- prizes ---------------------------------------------------------------------------------------------------------

const prize = prizeRow('RebelInvadeRankRewardItemRendererSkin', {
  label: 'lbRank',
  items: 'listR',
  medal: 'imgMedal',
  scale: 0.75,
});

const prizeTab = prizeTables('RebelInvadeRankRewardSkin', prize, ['lbStr1', 'lbStr2']);

/** Returns the rewards for an attack, or for the last one, by the leader's level. */
const byLevel = (column: 'challengeaward' | 'finallaward'): PrizeLine[] =>
  Object.values(GameData.config['worldboss_reward'] ?? {}).map(row => ({
    label: App.tr(18530, row.lv),
    items: row[column],
  }));

export const RebelInvadeRankRewardChallengeView = prizeTab({
  note: 18531,
  left: 18528,
  right: 18529,
  prizes: () => byLevel('challengeaward'),
});

export const RebelInvadeRankRewardKillView = prizeTab({
  note: 18536,
  left: 18528,
  right: 18529,
  prizes: () => byLevel('finallaward'),
});

export const RebelInvadeRankRewardHarmView = prizeTab({
  note: 18535,
  left: 18520,
  right: 18529,
  prizes: () =>
    Object.values(GameData.config['worldboss_rank'] ?? {}).map(({ rank, award: items }) => {
      const [first, last] = rank.split('-');
      // "3-3" is a single place, "4-10" a range, which has no `place`.
      const place = first === last ? Number(first) : 0;
      return { label: App.tr(18523, place || rank), place, items };
    }),
});

export class RebelInvadeRankRewardMainView extends withSkin(TabWindow, 'RebelInvadeRankRewardMainSkin') {
  protected readonly tabs = [
    { view: 49004, cls: 'RebelInvadeRankRewardChallengeView', text: 18532, title: 18532 },
    { view: 49005, cls: 'RebelInvadeRankRewardHarmView', text: 18533, title: 18533 },
    { view: 49006, cls: 'RebelInvadeRankRewardKillView', text: 18534, title: 18534 },
  ];
}

// ---- attacks --------------------------------------------------------------------------------------------------------

const LAST_ATTACK = 1;

export class RebelInvadeRecordItemRenderer extends withSkin(Row<LeaderAttack>, 'RebelInvadeRecordItemRendererSkin') {
  protected draw({ ti: time, ty: type, n, sa: server, bt: leaderType, d: damage = 0 }: LeaderAttack): void {
    this.labTime.text = DateUtils.formatByType(time, DATE_FORMAT);
    const leader = strategyOf(leaderType)?.name ?? '';
    const harm = StringUtils.getResourcesStr(damage);
    this.labContent.textFlow = App.tr2(
      type === LAST_ATTACK ? 18540 : 18541,
      escapeText(n),
      escapeText(server),
      leader,
      harm,
    );
  }
}

/** Attacks on the leader, either of all players or only the player's own. */
abstract class AttacksView extends withSkin(BaseUiView, 'RebelInvadeRecordSkin') {
  /** `sr` has the attacks of all players, and `pr` the player's own. */
  protected abstract readonly list: 'sr' | 'pr';

  override open(): void {
    super.open();
    const layout = { row: RebelInvadeRecordItemRenderer };
    this.lbNull.text = App.tr(18551);
    rebelInvade.follow(this.scope, () => {
      const attacks = rebelInvade.data[this.list];
      listIn<LeaderAttack>(this.scope, this.listGrp, layout).refreshList(attacks);
      this.grpNull.visible = !attacks.length;
    });
    this.scope.load(() => rebelInvade.proxy.records());
  }
}

export class RebelInvadeRecordTotalView extends AttacksView {
  protected readonly list = 'sr';
}

export class RebelInvadeRecordOwnView extends AttacksView {
  protected readonly list = 'pr';
}

export class RebelInvadeRecordMainView extends withSkin(TabWindow, 'RebelInvadeRecordMainSkin') {
  protected readonly tabs = [
    { view: 49009, cls: 'RebelInvadeRecordTotalView', text: 18538, title: 18538 },
    { view: 49010, cls: 'RebelInvadeRecordOwnView', text: 18539, title: 18539 },
  ];
}
