import { SlotDetailsView, showSources } from '../../../common/gear';
import { App } from '../../../core/App';
import { pleaseWait } from '../../../core/locks';
import type { Scope } from '../../../core/scope';
import { ui } from '../../../core/ui';
import type { Label } from '../../../engine';
import { attributes, ItemConfig, type ItemIconView, withSkin } from '../../../ui';
import { sharedLevel } from '../../contributions';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { ArtifactConfig } from './ArtifactConfig';
import { ArtifactConst, ArtifactEvent } from './ArtifactEvent';
import type { Artifact } from './ArtifactModel';
import { attributesOf, scoreOf, talentColumns } from './strength';

const { DETAILS, SHARE, PREVIEW } = ArtifactConst;
const BAG_VIEW = 30152;
const BAG_PAGE = 30153;
const STRENGTHEN_VIEW = 31002;

/** Shows attributes in labels, and empties the remaining labels. */
export function showAttributes(
  labels: readonly unknown[],
  artifact: Pick<Artifact, 'tid' | 'slv'>,
  text = 11603,
): void {
  const lines = attributes(attributesOf(artifact));
  for (const [index, label] of (labels as Label[]).entries()) {
    const line = lines[index];
    label.textFlow = line ? App.tr2(text, line.name, line.text) : [];
  }
}

export function showArtifact(icon: ItemIconView, { tid }: Pick<Artifact, 'tid'>): void {
  const itemData = ItemConfig.getItemData(tid);
  if (itemData) icon.data = { itemData, popItemTips: false, textSize: 20, textY: 114 };
}

/** Shows an artifact: its attributes, talents, general, and sources. */
export class ArtifactDetatilsView extends withSkin(
  SlotDetailsView<Artifact>,
  'ArtifactDetailsSkin',
  'release_bigbanner',
) {
  protected override readonly dialog = { title: 11616 };
  protected readonly redrawOn = [
    HeroEvent.ARTIFACT_PUT_FIN,
    HeroEvent.ARTIFACT_PUT_OFF_FIN,
    ArtifactEvent.ARTIFACT_STRENGTHEN_FIN,
  ];
  #artifact!: Artifact;
  #mode: number = PREVIEW;
  #hero = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTr.text = App.tr(11619);
    this.labSkillTitle.text = App.tr(11620);
    this.labPath.text = App.tr(11621);
    this.btnTake.label = App.tr(1564);
    this.btnUpgrade.label = App.tr(1576);
  }

  override open(artifact?: Artifact, mode: number = PREVIEW): void {
    super.open();
    if (!artifact) {
      console.warn('神器数据提供不完整');
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    this.#artifact = artifact;
    this.#mode = mode;
    this.#hero = this.#onHero ? (App.UserData.hero.wearArtifacts[artifact.id] ?? 0) : 0;
    this.scope.tap(this.btnSwap, this.#swap, this);
    this.scope.tap(this.btnTake, this.#takeOff, this);
    this.scope.tap(this.btnUpgrade, this.#upgrade, this);
    this.follow();
  }

  get #onHero(): boolean {
    return this.#mode === DETAILS || this.#mode === SHARE;
  }

  /** The general's artifact as it is stored in the model. */
  get #own(): Artifact | undefined {
    return App.UserData.artifact.get(App.UserData.hero.get(this.#hero)?.paf ?? 0);
  }

  protected piece(): Artifact | undefined {
    if (!this.#onHero) return this.#artifact;
    const own = this.#own;
    const lent = this.#mode === SHARE ? sharedLevel().artifact() : 0;
    return own && lent > own.slv ? { ...own, slv: lent } : own;
  }

  protected draw(artifact: Artifact, drawScope: Scope): void {
    const { tid, slv } = artifact;
    const row = ItemConfig.getItemData(tid);
    if (!row) return;
    showArtifact(this.itemArtifact, artifact);
    showAttributes(this.grpAttr.children, artifact);
    this.labScore.textFlow = App.tr2(11604, scoreOf(artifact));
    this.labLv.textFlow = App.tr2(11605, slv, ArtifactConfig.maxLevel);
    this.labHero.textFlow = App.tr2(11627, ItemConfig.getItemName(row.hero));
    const { levels, words } = talentColumns(tid, slv);
    this.labAllEffect.textFlow = App.tr3(levels);
    this.labAllEffectValue.textFlow = App.tr3(words);
    showSources(drawScope, [this.one, this.two, this.three], row);
    this.#drawButtons();
  }

  #drawButtons(): void {
    const worn = this.#onHero;
    const lent = this.#mode === SHARE;
    this.btnTake.excluded = this.btnUpgrade.excluded = !worn;
    this.btnSwap.label = App.tr(worn ? 1565 : 1586);
    this.btnUpgrade.setEnabled(!lent);
    this.btnUpgrade.setRedPoint(this.#mode === DETAILS && App.UserData.artifact.canStrength(this.#own?.id ?? 0));
  }

  #swap(): void {
    if (this.#onHero) App.ViewMgr.open(BAG_VIEW, BAG_PAGE, this.#hero);
    else this.closeSelf();
  }

  #takeOff(): void {
    void HeroProxy.inst().artifactPutOff(this.#hero);
    this.closeSelf();
  }

  #upgrade(): void {
    if (HeroProxy.inst().isPuttingOn) ui.toast(pleaseWait());
    else if ((this.#own?.slv ?? 0) >= ArtifactConfig.maxLevel) ui.toast(App.tr(2300));
    else App.ViewMgr.open(STRENGTHEN_VIEW, this.#hero);
  }
}
