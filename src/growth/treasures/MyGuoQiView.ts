import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { ui } from '../../core/ui';
import { ITEM_TIPS } from '../../core/views/screens';
import type { ItemTotal } from '../../player/AvatarModel';
import {
  by,
  ColorUtils,
  type CommonListBase,
  DialogView,
  ItemConfig,
  type ItemRow,
  listIn,
  Row,
  withSkin,
} from '../../ui';
import { GuoQiConfig } from './GuoQiConfig';
import { TREASURE_CHOICE, TREASURE_CULTIVATION } from './GuoQiCtrl';
import { GuoQiEvent } from './GuoQiEvent';
import type { Ware } from './GuoQiModel';
import { GuoQiProxy } from './GuoQiProxy';
import { showStars } from './stars';

const MERGE_VIEW = 30713;

/** Why a treasure is being chosen: to fill an empty slot, to be cultivated, or to replace another one. */
export const [FILL, CULTIVATE, REPLACE] = [0, 1, 3] as const;
const BUTTON_TEXTS: Record<number, number> = { [FILL]: 4525, [CULTIVATE]: 1576, [REPLACE]: 1159 };

interface Choice {
  data: Ware;
  /** `FILL`, `CULTIVATE` or `REPLACE`. */
  type: number;
  slot: number;
  /** Whether the treasure is in a slot. */
  up: boolean;
}

/** Row of a treasure to choose. */
export class GuoQiItemRenderer extends withSkin(Row<Choice>, 'GuoQiChoiceSkin') {
  protected draw({ data: { tid, lv, s }, type, up }: Choice): void {
    const row = GuoQiConfig.getGuoQiMsg(tid)!;
    // `pinzhi` is the frame in the colour of the quality.
    this.pinzhi.source = GuoQiConfig.getGuoqiImage(row.quality) ?? '';
    this.icon.source = row.icon;
    ColorUtils.setTextColorByQuality(this.gqname, row.name, row.quality);
    this.lv.text = App.tr(1163, lv, GuoQiConfig.getMaxLv());
    this.msg.text = GuoQiConfig.getSkillMsg(tid, s)?.desc ?? '';
    showStars(this.stars, s);
    this.isUp.visible = up;
    this.szBtn.label = App.tr(BUTTON_TEXTS[type]!);
    this.scope.tap(this.szBtn, this.#choose, this);
  }

  #choose(): void {
    const { data, type, slot, up } = this.data;
    const { guoqi } = App.UserData;
    if (type === CULTIVATE) {
      App.ViewMgr.close(TREASURE_CHOICE);
      App.ViewMgr.open(TREASURE_CULTIVATION, data.id, 0, undefined, up ? 0 : 1);
      App.EventMgr.event(GuoQiEvent.GUOQI_BTNS, false);
    } else if (type === FILL && !guoqi.getOtherGQ().includes(data)) ui.toast(App.tr(4526));
    else void GuoQiProxy.inst().battle(slot, data.id);
  }
}

/** Row of fragments, with the number that makes a treasure. */
export class GuoqiShardRenderer extends withSkin(Row<{ row: ItemRow; count: number }>, 'GuoqiShardSkin') {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.progress.labelVis = false;
    this.progress.slideDuration = 0;
  }

  protected draw({ row, count }: { row: ItemRow; count: number }): void {
    const need = Number(row.param);
    const enough = count >= need;
    this.icon.data = { itemData: row, isBottom: false, scale: 0.8, popItemTips: false };
    ColorUtils.setTextColorByQuality(this.labName, row.name, row.quality);
    Object.assign(this.progress, { maximum: need, value: Math.min(count, need) });
    this.labProgress.text = `${count}/${need}`;
    const buttonLook = enough ? ['com_btn_yellow_png', '#875D33'] : ['com_btn_green_png', '#547A36'];
    Object.assign(this.btnGet, { label: App.tr(enough ? 14403 : 14404), bgStr: buttonLook[0], skColor: buttonLook[1] });
    this.btnGet.setStroke();
    this.btnGet.setRedPoint(enough);
    this.scope.tap(this.btnGet, () => App.ViewMgr.open(enough ? MERGE_VIEW : ITEM_TIPS, row));
  }
}

/** List of the player's treasures, to choose one, and list of his fragments. */
export class MyGuoQiView extends withSkin(DialogView, 'MyGuoQiSkin', 'release_guoqiIcon') {
  protected override readonly dialog = { title: 1166 };
  #mode: number = CULTIVATE;
  #slot = 0;
  #fragments = false;
  #wares!: CommonListBase<Choice>;
  #shards!: CommonListBase<{ row: ItemRow; count: number }>;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tip.text = App.tr(1165);
    this.gqBtn.label = App.tr(1167);
    this.spBtn.label = App.tr(1168);
    this.labNone.text = App.tr(144012);
  }

  override open(mode: number = CULTIVATE, slot = 0): void {
    super.open();
    this.#mode = mode;
    this.#slot = slot;
    this.btns.excluded = mode !== CULTIVATE;
    this.#wares = listIn(this.scope, this.gqbox, { row: GuoQiItemRenderer, gap: 10 });
    this.#shards = listIn(this.scope, this.spbox, { row: GuoqiShardRenderer, gap: 10 });
    this.scope.tap(this.gqBtn, () => this.#showTab(false));
    this.scope.tap(this.spBtn, () => this.#showTab(true));
    const { GuoQi_UPDATEGQ, GuoQi_UPDATESP, GUOQI_RED } = GuoQiEvent;
    this.scope.on([GuoQi_UPDATEGQ, GuoQi_UPDATESP, GUOQI_RED, CommEvent.DAOJU_GX], this.#fill, this);
    this.#showTab(false);
  }

  #showTab(fragments: boolean): void {
    this.#fragments = fragments;
    this.gqBtn.bgStr = fragments ? 'gq_btn_gqfjan_png' : 'gq_btn_spfjan_png';
    this.spBtn.bgStr = fragments ? 'gq_btn_spfjan_png' : 'gq_btn_gqfjan_png';
    this.gqbox.visible = !fragments;
    this.spbox.visible = fragments;
    this.#fill();
  }

  #fill(): void {
    const wares = this.#choices();
    const shards = this.#stacks();
    this.#wares.refreshList(wares);
    this.#shards.refreshList(shards);
    this.gNone.visible = !(this.#fragments ? shards : wares).length;
    this.spBtn.setRedPoint(App.UserData.guoqi.fragmentRed());
  }

  #choices(): Choice[] {
    const { ws, pw } = App.UserData.guoqi.guoqiData;
    const worn = new Set(Object.values(pw));
    return ws
      .filter(({ id, tid }) => GuoQiConfig.getGuoQiMsg(tid) && (this.#mode !== REPLACE || !worn.has(id)))
      .map(data => ({ data, type: this.#mode, slot: this.#slot, up: worn.has(data.id) }))
      .sort(
        by<Choice>(
          ({ up }) => Number(!up),
          ({ data }) => -GuoQiConfig.getGuoQiMsg(data.tid)!.quality,
          ({ data }) => -data.s,
          ({ data }) => -data.lv,
          ({ data }) => -data.tid,
        ),
      );
  }

  #stacks(): { row: ItemRow; count: number }[] {
    return App.UserData.guoqi.guoqiData.ds
      .flatMap(({ i, c: count }: ItemTotal) => {
        const row = ItemConfig.getItemData(i);
        return row ? [{ row, count }] : [];
      })
      .sort(by(({ row }) => -row.quality));
  }
}
