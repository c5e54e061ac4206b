import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { DialogView, icons, JumpUtils, PRIVILEGES_JUMP, Row, StringUtils, UIUtils, withSkin } from '../../ui';
import { showGains } from '../shared/gains';
import { type Staged, stageListIn } from '../shared/stageList';
import { FIGHT, StageState, SWEEP } from '../shared/stages';
import { campTrial, factionRow, isOpenNow, type Level, levelsOf, openLevels, stageStateOf, wasPassed } from './mode';
import { buyTries, useTry } from './tries';

const BACKGROUNDS = ['', 'weigsl', 'shugsl', 'wugsl', 'qunxsl'].map(name => `zysl_bg_${name}_jpg`);
/** Values of `isFirst`, the mark on an icon: random drops, and rewards of the first victory. */
const [RANDOM, FIRST] = [1, 2];

/** Row of the list: a level with its faction (`ty`). */
interface LevelStep extends Staged {
  inf: Level;
  ty: number;
}

/** The levels of a faction. */
export class CampTrialLevelView extends withSkin(DialogView, 'CampTrialLevelViewSkin') {
  override open(type = 1): void {
    super.open();
    const row = factionRow(type);
    const [first, second] = (row?.desc ?? '').split(';').map(Number);
    if (row) this.bg.title = App.tr(row.name);
    this.imgBg.source = BACKGROUNDS[type]!;
    this.labelTip0.text = first ? App.tr(first) : '';
    this.labelTip1.text = second ? App.tr(second) : '';
    this.scope.tap(this.btnAdd, buyTries);
    // This label leads to the privilege card, unless the player has one.
    this.scope.tap(this.labelTip2, () => {
      if (!campTrial.data.days) void JumpUtils.jumpToView(PRIVILEGES_JUMP);
    });
    const steps = () => levelsOf(type).map(inf => ({ inf, ty: type, status: stageStateOf(inf) }));
    const list = stageListIn<LevelStep>(
      this.scope,
      this.listLevel,
      { row: CampTrialLevelItemRenderer, gap: 8 },
      steps(),
    );
    campTrial.follow(this.scope, () => {
      if (!isOpenNow(type)) {
        this.closeSelf();
        return;
      }
      // Tries left, and days left of the privilege card.
      const { ct, days } = campTrial.data;
      this.labelTip4.text = App.tr(6206, ct);
      this.labelTip2.textFlow = days > 0 ? App.tr2(6274, days) : App.tr2(6204);
      list.refreshList(steps());
    });
  }
}

const BUTTONS = {
  [StageState.CLEARED]: { text: 6213, ...SWEEP },
  [StageState.NEXT]: { text: 6214, ...FIGHT },
  [StageState.LOCKED]: { text: 6215, ...FIGHT },
};

/** A level: its conditions and rewards, and the button to fight or sweep it. */
export class CampTrialLevelItemRenderer extends withSkin(Row<LevelStep>, 'CampTrialLevelItemRenererSkin') {
  protected draw({ inf, status }: LevelStep): void {
    const { name, condition: power, desc, number: requiredGenerals, show: randomItems, firstreward, reward } = inf;
    this.labelName.text = App.tr(name);
    this.labelZhanLi.textFlow = App.tr2(6212, StringUtils.getResourcesStr(power));
    this.labelTip.text = App.tr(desc, requiredGenerals);
    this.labelTip.visible = status !== StageState.CLEARED;
    const guaranteed = wasPassed(inf)
      ? icons(reward, { scale: 0.8 })
      : icons(firstreward, { scale: 0.8, isFirst: FIRST });
    const random = icons(randomItems, { scale: 0.8, isFirst: RANDOM });
    showGains(this.scope, this.listGoods, [...random, ...guaranteed]);
    this.#drawButton(inf, status);
  }

  #drawButton(level: Level, status: StageState): void {
    const { text, ...paint } = BUTTONS[status as keyof typeof BUTTONS];
    const locked = status === StageState.LOCKED;
    Object.assign(this.btnClick, { label: App.tr(text), touchEnabled: !locked, ...paint });
    this.btnClick.setStroke();
    this.btnClick.setRedPoint(!locked && campTrial.data.ct > 0);
    UIUtils.setGrayFilter(this.btnClick, locked);
    const act = () => (status === StageState.CLEARED ? this.#sweep(level) : this.#fight(level));
    if (!locked) this.scope.tap(this.btnClick, () => useTry(act));
  }

  #sweep({ type, storey }: Level): void {
    void campTrial.proxy.sweep(type, storey);
  }

  #fight(level: Level): void {
    const { type, storey, npc, number, desc } = level;
    const send = (hids: string) => void campTrial.proxy.challenge(type, storey, hids);
    const requirements = { county: factionRow(type)?.country, generals: number, desc: App.tr(desc, number), ty: type };
    const isAvailable = () => {
      if (!isOpenNow(type)) ui.toast(App.tr(6224));
      return isOpenNow(type);
    };
    campTrial.fight({ group: npc }, send, {
      lineUpOptions: requirements,
      back: () => openLevels(type),
      isAvailable,
    });
  }
}
