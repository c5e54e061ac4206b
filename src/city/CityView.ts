import { App } from '../core/App';
import { safely } from '../core/contributions';
import { GameEvent } from '../core/EventMgr';
import { LoginEvent } from '../core/LoginEvent';
import { BaseUiView } from '../core/views/BaseUiView';
import { classes, type LinearLayout } from '../engine';
import { GuideUtil, type MissionPanel } from '../guide/GuideUtil';
import { withSkin } from '../ui/withSkin';
import { CityBuildings } from './CityBuildings';
import { Entrances } from './Entrances';
import { listFeatures } from './features';
import { Ground } from './Ground';
import { OnlineGift } from './OnlineGift';

/** Bottom margins of the buttons beside the map: above the bar, or above the mission panel. */
const [OVER_BAR, OVER_PANEL] = [170, 374];
/** Top margin of these buttons, which are below the panel of today's modes. */
const TOP_MARGIN = 344;
const BUTTON_HEIGHT = 58;
/** Maximum gap between two buttons, so that no name seems to belong to the next icon. */
const MAX_GAP = 10;

/** The home screen: a draggable city whose buildings lead to the halls, with entrances above it. */
export class CityView extends withSkin(BaseUiView, 'CitySkin', 'release_playopen') {
  override readonly isBaseView = true;
  readonly ground = new Ground(this);
  readonly buildings = new CityBuildings(this);
  readonly entrances = new Entrances(this);
  readonly onlineGift = new OnlineGift(this);

  override open(): void {
    super.open();
    this.ground.open();
    this.buildings.open();
    listFeatures(this.scope, this.featuresList, () => this.#placeFeatures());
    this.entrances.open();
    this.onlineGift.open();
    // `playOpen` is the panel of today's modes.
    safely('play-open panel', () => this.playOpen.open(), undefined);
    this.scope.onEnd(() => this.playOpen.close());
    this.addNewGuide();
    this.scope.on(LoginEvent.LOGIN_END, this.#updateGuide, this);
    this.scope.on(GameEvent.GAME_RESIZE, this.#fit, this);
  }

  #fit(): void {
    this.ground.resetUI();
    this.entrances.fit();
    this.#placeFeatures();
  }

  #placeFeatures(): void {
    const list = this.featuresList;
    // `gm` is the current mission of the tutorial. The panel shows it.
    list.bottom = App.UserData.find('guide')?.gm ? OVER_PANEL : OVER_BAR;
    if (this.currentState === 'wide') return;
    // A second column would cover the names of buildings.
    const available = App.StageUtils.getHeight() - TOP_MARGIN - Number(list.bottom);
    const pitch = available / list.rows.length;
    (list.layout as LinearLayout).gap = Math.max(0, Math.min(MAX_GAP, pitch - BUTTON_HEIGHT));
    list.scale = Math.min(1, pitch / BUTTON_HEIGHT);
  }

  /** Corrects the mission panel after a reconnect, during which the mission was unknown. */
  #updateGuide(): void {
    if (GuideUtil.NAVIGATION_MISSION_VIEW?.parent) this.#placeFeatures();
    else this.addNewGuide();
  }

  /** Adds the mission panel, which outlives the city view. */
  addNewGuide(): void {
    this.#placeFeatures();
    if (!App.UserData.find('guide')?.gm) {
      GuideUtil.NAVIGATION_MISSION_VIEW?.removeFromParent();
      return;
    }
    const existing = GuideUtil.NAVIGATION_MISSION_VIEW;
    const panel: MissionPanel = existing ?? classes.create('GuideMission');
    GuideUtil.NAVIGATION_MISSION_VIEW = panel;
    this.addChild(panel);
    this.scope.onEnd(() => panel.removeFromParent());
    if (existing && GuideUtil.finishRedPointMission()) safely('mission panel', () => panel.updateDesc(), undefined);
    if (existing) return;
    // Keeps the panel of today's modes above the mission panel.
    this.addChild(this.playOpen);
    safely('mission panel', () => panel.guideStart(), undefined);
  }
}
