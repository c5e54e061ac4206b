import { PieceListView, putOn, wearerName } from '../../../common/gear';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import type { KV } from '../../../core/kv';
import { attributeText, by, DialogView, ItemConfig, Row, withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { HeroEvent } from '../../HeroEvent';
import { HeroProxy } from '../../HeroProxy';
import { currencyLine } from './ArtifactDetatilsUpgradeView';
import type { Artifact } from './ArtifactModel';
import { SHOP } from './bag';
import { attributesOf } from './strength';

interface Question {
  str: string;
  callback: () => void;
  /** `this` for the callback. */
  obj?: unknown;
}

/** Asks whether an upgrade may cost currency for the copies of the artifact that the player lacks. */
export class ArtifactDetailsUpgradeTipsView extends withSkin(DialogView, 'ArtifactDetailsUpgradeTipsSkin') {
  protected override readonly dialog = { title: 7924, closeButtons: ['btnCancel'] };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnCancel.label = App.tr(1044);
    this.btnOk.label = App.tr(1045);
    this.labTr11602.text = App.tr(11602);
    this.ck.label = App.tr(7926);
  }

  override open({ str, callback, obj }: Question, cost: KV): void {
    super.open();
    this.labTips.textFlow = App.tr3(str);
    const showPrice = () => {
      this.extraItem.data = currencyLine(cost.v);
    };
    this.scope.on(CommEvent.DAOJU_GX, showPrice);
    showPrice();
    this.ck.selected = App.UserData.artifact.noTips;
    // Close first, because the callback may open this popup again.
    this.scope.tap(this.btnOk, () => {
      App.UserData.artifact.noTips = this.ck.selected;
      this.closeSelf();
      callback.call(obj);
    });
  }
}

interface Copy {
  /** Id of the general who wears the copy. */
  hid?: number;
  data: Artifact;
  id: number;
  isWear: boolean;
}

/** One of the player's copies of an artifact. */
export class ArtifactListItemRenderer extends withSkin(Row<Copy>, 'ArtifactListItemSkin') {
  protected draw({ hid, data, isWear }: Copy): void {
    const itemData = ItemConfig.getItemData(data.tid);
    if (itemData) this.itemArtifact.data = { itemData, lv: data.slv, isBottom: false, popItemTips: false };
    const all = attributesOf(data);
    // Attack and life. Despite its name, `labScore` shows the life.
    this.labAtk.text = attributeText(all.filter(({ k }) => k === 101));
    this.labScore.text = attributeText(all.filter(({ k }) => k === 201));
    this.labState.visible = isWear;
    this.labState.text = isWear ? App.tr(1570, wearerName(hid)) : '';
  }
}

/** Picker for the copy of an artifact that a general wears. */
export class ArtifactListView extends withSkin(PieceListView<Copy>, 'ArtifactListSkin') {
  protected override readonly dialog = { title: 2336 };
  #hero = 0;
  protected readonly rules = {
    pieces: () => this.#copies(),
    order: by<Copy>(
      ({ isWear }) => -Number(isWear),
      ({ id }) => id,
    ),
    row: ArtifactListItemRenderer,
    on: [HeroEvent.EQUIP_COUNT_UPDATE],
    emptyText: 1598,
    sourceLink: SHOP,
    choose: ({ id }: Copy) => {
      const wearer = App.UserData.hero.wearArtifacts[id];
      putOn(wearer === this.#hero ? undefined : wearer, 7913, () => {
        void HeroProxy.inst().artifactPut(this.#hero, id);
        this.closeSelf();
      });
    },
  };

  override open(hero: number): void {
    this.#hero = hero;
    super.open();
  }

  #copies(): Copy[] {
    const { hero, artifact } = App.UserData;
    const wanted = String(HeroConfig.hero_base[hero.get(this.#hero)?.tid ?? 0]?.artifact);
    return Object.values(artifact.as_).flatMap(data => {
      const hid = hero.wearArtifacts[data.id];
      const fits = String(data.tid) === wanted && (!hid || hid === this.#hero);
      return fits ? [{ hid, data, id: data.id, isWear: Boolean(hid) }] : [];
    });
  }
}
