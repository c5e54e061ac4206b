import type { Opponent } from '../../battle/BattleEvent';
import { BattleProxy } from '../../battle/BattleProxy';
import { prepareFight } from '../../battle/flow';
import { RankConfig } from '../../common/boards/RankConfig';
import { RankType } from '../../common/boards/RankType';
import { App } from '../../core/App';
import { setting } from '../../core/GameData';
import type { Scope } from '../../core/scope';
import { BaseUiView } from '../../core/views/BaseUiView';
import { MAZE_MAP } from '../../core/views/screens';
import type { Point } from '../../engine';
import {
  DialogView,
  icons,
  listIn,
  type Place,
  Row,
  StringUtils,
  showBoard,
  showItems,
  showPlace,
  withSkin,
} from '../../ui';
import { showLineUp } from '../shared/foes';
import { showGains } from '../shared/gains';
import { FIGHT, GUARDS, guardsIn, hasEnded, LIGHT, LIGHT_MS, maze, prizeOf, type Room, roomOf, roomRows } from './mode';

/** Type of the maze's guards in requests for the details of a general (`LookRequest`). */
const DETAILS_TYPE = 4;

/** Guards of a cell, and their rewards. */
export class BaZhenTuMonsterLayout extends withSkin(DialogView, 'CheckPointPreViewSkin') {
  protected override readonly dialog = { title: 10210 };
  /** Cell of the guards. */
  pos = '';

  override open(pos: string): void {
    super.open();
    this.pos = pos;
    this.staticLabel0.text = App.tr(10207);
    this.staticLabel1.text = App.tr(10208);
    this.btnBattle.label = App.tr(10209);
    this.btnClear.visible = false;
    this.fightValueLabel.text = '';
    const room = roomOf(maze.data.f);
    const guard = room && guardsIn(room).get(pos);
    showLineUp(this.scope, this.battleList, {}, { type: DETAILS_TYPE, key: pos });
    showGains(this.scope, this.awardList, icons(guard?.reward, { scale: 0.9 }));
    if (!guard) {
      console.log('怪物组id不存在');
      return;
    }
    const fightScope = this.scope.child();
    const show = (opponent: Opponent) => {
      fightScope.clear();
      this.#show(fightScope, opponent);
    };
    this.scope.load(() => {
      const answer = new Promise<Opponent>(resolve => {
        void BattleProxy.inst().fightLoadNPCArrayReq(guard.npc, resolve);
      });
      this.scope.wait(answer, show);
    });
  }

  #show(scope: Scope, { na: layout, sc: score, n: name }: Opponent): void {
    const { pos } = this;
    this.fightValueLabel.text = String(score);
    showLineUp(this.scope, this.battleList, layout, { type: DETAILS_TYPE, key: pos });
    scope.tap(this.btnBattle, () =>
      prepareFight({
        enemy: { layout, score, name },
        lineUpOptions: { type: FIGHT },
        editor: 10027,
        closes: [GUARDS, MAZE_MAP],
        back: () => void maze.open(),
        isAvailable: () => !hasEnded(),
        send: hids => void maze.proxy.challenge(pos, hids),
      }),
    );
  }
}

// ---- the ranking ----------------------------------------------------------------------------------------------------

/** A place with its player and its prize. */
export class BaZhenTuRankRender extends withSkin(Row<Place>, 'BaZhenTuRankRenderSkin') {
  protected draw({ r, n, c, p }: Place): void {
    // In the rankings' table, `sort` lists the columns to fill: `bc` is the room, and `p` the combat power.
    const columns = String(RankConfig.rank[RankType.BaZhenTu]?.sort).split(',');
    const textFor = (key: string, text: number, value: unknown) =>
      n !== undefined && columns.includes(key) ? App.tr(text, value) : '';
    showPlace(r, this.bitmap, this.showImg);
    this.playName.text = n !== undefined && columns.includes('n') ? n : App.tr(10224);
    this.cengShu.text = textFor('bc', 10225, c);
    this.num.text = textFor('p', 10226, StringUtils.getResourcesStr(p ?? 0));
    showItems(this.scope, this.gList, prizeOf(r), { scale: 0.55, gap: 15 });
  }
}

const HEADS = { rank: 10215, playname: 10216, cengShu: 10217, num: 10218, rankAwards: 10219 } as const;

/** Ranking by rooms. Free places are shown too, with their prizes. */
export class BaZhenTuRankView extends withSkin(DialogView, 'BaZhenTuRankSkin') {
  protected override readonly dialog = { title: 10222 };

  override open(): void {
    super.open();
    for (const [name, text] of Object.entries(HEADS)) this[name as keyof typeof HEADS].text = App.tr(text);
    this.labelTip.text = App.tr(10220);
    this.labelTip0.text = App.tr(10221);
    this.#drawOwn(maze.data.mr);
    const board = { type: RankType.BaZhenTu };
    showBoard(this.scope, this.list, board, {
      row: BaZhenTuRankRender,
      gap: 4,
      least: Number(setting('eightarray_init', 'showRank')),
      draw: ({ me }) => this.#drawOwn(me?.r ?? 0),
    });
  }

  #drawOwn(place: number): void {
    this.labelMyRank.textFlow = place > 0 ? App.tr2(10230, place) : App.tr2(10203);
    showItems(this.scope, this.listAward, place > 0 ? prizeOf(place) : '', { scale: 0.6 });
  }
}

// ---- all rooms ------------------------------------------------------------------------------------------------------

export class BaZhenTuOtherItemRenderer extends withSkin(Row<Room>, 'BaZhenTuOtherItemRendererSkin') {
  protected draw({ id, show }: Room): void {
    this.rank.text = App.tr(10223, id);
    showItems(this.scope, this.gList, show, { scale: 0.9 });
  }
}

/** Rewards of each room. */
export class BaZhenTuOtherView extends withSkin(DialogView, 'BaZhenTuOtherSkin') {
  protected override readonly dialog = { title: 10213 };

  override open(): void {
    super.open();
    this.rank.text = App.tr(10211);
    this.rankAwards.text = App.tr(10212);
    this.myrank.text = App.tr(10214, Math.max(1, maze.data.f));
    const list = listIn<Room>(this.scope, this.gpList, { row: BaZhenTuOtherItemRenderer, gap: 10 });
    list.refreshList(roomRows());
  }
}

// ---- change of rooms ------------------------------------------------------------------------------------------------

/** Centre of the travelling light, relative to its corner. */
const LIGHT_CENTRE = { x: 110, y: 113 };

/** A light that picks up the player, travels, and sets the player down. */
export class BaZhenTuChangeView extends withSkin(BaseUiView, 'SurvivalChangeSkin') {
  override open(from: Point, to: Point): void {
    super.open();
    const { gp, icon, guang, guangquan, guangyun1, guangyun2, kuosan, shansuo, star } = this;
    const place = ({ x, y }: Point) => {
      const at = this.stageToLocal(x, y);
      return { x: at.x - LIGHT_CENTRE.x, y: at.y - LIGHT_CENTRE.y };
    };
    const play = (part: object, values: object) => this.scope.tween(Object.assign(part, values));
    for (const part of [guangyun2, kuosan, shansuo]) part.alpha = 0;
    star.visible = true;
    play(icon, { scale: 1, alpha: 1 }).to({ scale: 1.2 }, 100).to({ scale: 0.4 }, 300).set({ alpha: 0 });
    play(guang, { scale: 1.5, alpha: 1 }).to({ scale: 0 }, 400).set({ alpha: 0 });
    play(guangquan, { scale: 0.85, alpha: 0 }).wait(390).to({ alpha: 0.5 }, 10).to({ scale: 1.15, alpha: 0 }, 250);
    play(guangyun1, { alpha: 0 }).wait(390).to({ alpha: 1 }, 10).to({ alpha: 0 }, 250);
    this.scope.after(400, () => {
      this.scope
        .tween(Object.assign(shansuo, { alpha: 1 }), { loop: true })
        .to({ alpha: 0 }, 100)
        .to({ alpha: 1 }, 100);
    });
    play(gp, place(from)).wait(600).to(place(to), 1000);
    this.scope.after(1800, () => {
      play(icon, { alpha: 1, scale: 0.4 }).to({ scale: 1.2 }, 200).to({ scale: 1 }, 100);
      play(kuosan, { alpha: 0, scale: 0.85 }).wait(290).to({ alpha: 0.5 }, 10).to({ alpha: 0, scale: 1.15 }, 250);
      play(guangyun2, { alpha: 0 }).wait(290).to({ alpha: 1 }, 10).to({ alpha: 0 }, 250);
    });
    this.scope.after(LIGHT_MS, () => App.ViewMgr.close(LIGHT));
  }
}
