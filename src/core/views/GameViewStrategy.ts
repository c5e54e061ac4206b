import { Image, Rect, TouchEvent } from '../../engine';
import { LoginUtil } from '../../start/LoginUtil';
import { App } from '../App';
import { CommEvent } from '../CommEvent';
import { GameEvent } from '../EventMgr';
import { GameUtils, lastTouch } from '../GameUtils';
import type { BaseUiView } from './BaseUiView';
import { LayerManager } from './LayerManager';
import type { ViewStrategy } from './ViewMgr';

/** A dialog frame that brings its own shade. */
interface Shaded {
  hasShade(): boolean;
  setShadeVisible(visible: boolean): void;
}

const LEGION_LIST = 30901;

const TOP_BAR = 'MainTopView';

/** On wide stages these keep the width of a phone, or one of their own. */
const COLUMN: Record<string, number> = {
  BattleView: 720,
  BattleLayoutView: 720,
  MainDownView: 799,
  HeroListBaseView: 720,
  BagMainView: 720,
  MailView: 720,
  UnioView: 720,
  VipMainView: 720,
  TotemMainView: 720,
  EquipMergeMainView: 720,
  TournamentBaseView: 720,
  JuXianGeView: 720,
  GuoQiMainView: 720,
  DiffcultRoadView: 720,
  WuHengMainView: 720,
  TombMainView: 720,
  MatchMainView: 720,
  CampTrialView: 720,
  StudyView: 720,
  KlotskiEnterView: 720,
  KlotskiGameView: 720,
  ContestBaseView: 720,
  Contest32RecordView: 720,
  ContestFinalsRecordBaseView: 720,
  ChangbanpoMainView: 720,
  CentralPlainsMainView: 720,
  IdleChapterView: 720,
  ObtainGoodsView: 720,
  UnioBattleView: 720,
  UnioTipView: 720,
  HeroDetailsBaseView: 720,
  BattleStartView: NaN,
  KingbattleGameView: 2160,
  CentralPlainsMapView: 1080,
  CentralPlainsBigMapView: 2160,
};

/** Behind these the rest of a wide stage is shaded; those with a head also get the ornament over them. */
const BACKED = new Set(
  `HeroListBaseView BagMainView MailView UnioView VipMainView TotemMainView EquipMergeMainView TournamentBaseView
  JuXianGeView GuoQiMainView DiffcultRoadView WuHengMainView TombMainView MatchMainView CampTrialView StudyView
  KlotskiEnterView KlotskiGameView ContestBaseView Contest32RecordView ContestFinalsRecordBaseView ChangbanpoMainView IdleChapterView UnioBattleView
  HeroDetailsBaseView`.split(/\s+/),
);
const HEADLESS = new Set(
  'GuoQiMainView TombMainView KlotskiEnterView KlotskiGameView ChangbanpoMainView IdleChapterView'.split(' '),
);

/** How views offer their way back, the first of them that they have. */
const WAYS_BACK = [
  'back',
  'onBackBtnClick',
  'btnBackEvent',
  'btnCloseEvent',
  'backEvent',
  'doBack',
  'onClickClose',
  'closeSelf',
  'closeView',
];

/** The rules that hold around every screen: one main screen at a time, one shade, one notice of each change. */
export class GameViewStrategy implements ViewStrategy {
  /** Shaded views in the order of opening; only the last shows its shade. */
  #shaded: BaseUiView[] = [];
  #wide = LoginUtil.isFullScreen() ? new WideBackdrop() : null;

  beforeOpen(view: BaseUiView): boolean {
    this.#wide?.fit(view);
    App.EventMgr.event(CommEvent.CommEvent_TOP_CHANGE);
    return true;
  }

  afterOpen(view: BaseUiView): void {
    this.#wide?.back(view);
    if (view.parent === LayerManager.getLayer(LayerManager.UI_Main)) {
      for (const layer of [LayerManager.UI_Main, LayerManager.UI_Main_Top, LayerManager.UI_Main_Pop]) {
        for (const other of App.ViewMgr.viewsIn(LayerManager.getLayer(layer)))
          if (other !== view) App.ViewMgr.closeView(other);
      }
    }
    if (!shadeOf(view)) return;
    this.#shaded.push(view);
    this.#applyShades();
  }

  beforeClose(view: BaseUiView): boolean {
    this.#wide?.leave(view);
    if (this.#shaded.includes(view)) {
      this.#shaded = this.#shaded.filter(other => other !== view);
      this.#applyShades();
    }
    if (view.parent === LayerManager.getLayer(LayerManager.UI_Main) || view.viewDesc.key === LEGION_LIST)
      GameUtils.selectMainDownMenu();
    App.EventMgr.event(CommEvent.CommEvent_TOP_CHANGE);
    lastTouch.at = Date.now();
    return true;
  }

  afterClose(): void {}

  #applyShades(): void {
    // Views that were closed all at once, past these rules, have left the stage.
    this.#shaded = this.#shaded.filter(view => view.stage);
    for (const view of this.#shaded) shadeOf(view)?.setShadeVisible(view === this.#shaded.at(-1));
  }
}

/** The view's dialog frame, or the view itself, if it has a shade. */
function shadeOf(view: BaseUiView): Shaded | undefined {
  const frame = view.children.find(child => 'setShadeVisible' in child && (child as unknown as Shaded).hasShade());
  return (frame as unknown as Shaded | undefined) ?? (view.hasShade() ? view : undefined);
}

/** On a desktop the game's portrait screens stand as a column in the middle of a shaded stage. */
class WideBackdrop {
  readonly #shade = Object.assign(new Rect(NaN, NaN, 0, 0.7), {
    horizontalCenter: 0,
    verticalCenter: 0,
    touchEnabled: true,
  });
  readonly #head = Object.assign(new Image('zjm_img_dpdk_png'), {
    scale9Grid: '113,206,684,20',
    top: 0,
    horizontalCenter: 0,
    height: 1280,
    touchEnabled: false,
  });

  constructor() {
    this.#resize();
    App.EventMgr.on(GameEvent.GAME_RESIZE, this.#resize, this);
    this.#shade.on(TouchEvent.TAP, this.#tap, this);
  }

  #resize(): void {
    this.#shade.width = App.StageUtils.getWidth();
    this.#shade.height = App.StageUtils.getHeight();
  }

  fit(view: BaseUiView): void {
    const name = view.viewDesc.view;
    const top = name === TOP_BAR;
    if (!top && !(name in COLUMN)) return;
    const width = top ? 720 : COLUMN[name] || App.StageUtils.getWidth();
    Object.assign(view, {
      percentWidth: NaN,
      percentHeight: NaN,
      width,
      height: App.StageUtils.getHeight(),
      verticalCenter: 0,
    });
    Object.assign(view, top ? { horizontalCenter: NaN, left: 0 } : { horizontalCenter: 0 });
  }

  back(view: BaseUiView): void {
    const name = view.viewDesc.view;
    if (!BACKED.has(name)) return;
    view.addChildAt(this.#shade, 0);
    if (!HEADLESS.has(name)) view.addChildAt(this.#head, 2);
  }

  leave(view: BaseUiView): void {
    if (this.#shade.parent === view) this.#shade.removeFromParent();
  }

  #tap(): void {
    const view = this.#shade.parent as (BaseUiView & Record<string, unknown>) | null;
    const way = view && WAYS_BACK.find(name => typeof view[name] === 'function');
    if (way) (view[way] as () => void)();
  }
}
