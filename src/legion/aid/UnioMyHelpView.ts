import { App } from '../../core/App';
import { pairs } from '../../core/kv';
import { ui } from '../../core/ui';
import { BaseUiView } from '../../core/views/BaseUiView';
import { parseMarkup } from '../../engine';
import {
  type ChoiceData,
  DateUtils,
  escapeText,
  ItemConfig,
  listIn,
  Picks,
  Row,
  SelectItemIconView,
  withSkin,
} from '../../ui';
import type { HelpRecord, HelpRequest } from '../types';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import type { UnioModel } from '../UnioModel';
import { UnioProxy } from '../UnioProxy';

const GRID = { requestedColumnCount: 5, horizontalGap: 6, verticalGap: 4 };
const CLOSED_CHEST = 'i45004_png';
const OPEN_CHEST = 'i45005_png';
const GLOW = 'rw_mc_fgkxz';
/** Effect behind the chest. */
const GLOW_AT = { x: 25.5, y: 23, index: 0 };

type Choice = ChoiceData & { id: number };

const unio = (): UnioModel => App.UserData.unio;
const supportOf = ({ sd }: HelpRequest) => UnioConfig.legion_support[sd];

/** An item that the player has requested. Received pieces can be collected immediately. */
export class UnioHelpGoodsItemRenderer extends withSkin(Row<HelpRequest>, 'UnioHelpGoodsItemRendererSkin') {
  protected draw(request: HelpRequest): void {
    const { sd, num, grt: collected } = request;
    const { item, number } = supportOf(request)!;
    const canCollect = num > collected;
    const complete = collected === number;
    this.icon.data = { itemData: ItemConfig.getItemData(item)!, isBottom: false, popItemTips: 0, red: canCollect };
    this.progress.setProgressValue(num, number);
    this.labelTip.text = App.tr(4043);
    this.labelTip.visible = complete;
    this.groupEff.visible = canCollect || complete;
    this.scope.tap(this, () => {
      if (canCollect) void UnioProxy.inst().legionSupRewReq(sd);
    });
  }
}

/** Formats records as lines with time, names and items. `textOf` returns the id of a line's text, and its names. */
const linesOf = (records: HelpRecord[], textOf: (record: HelpRecord) => [text: number, ...names: string[]]): string =>
  records
    .map(record => {
      const [text, ...names] = textOf(record);
      const goods = `${ItemConfig.getItemName(record.in)}*${record.im}`;
      return App.tr(text, DateUtils.getFormatBySecond10(record.st), ...names.map(escapeText), goods);
    })
    .join('\n');

/** The player's requests: he selects items, receives them piece by piece, and gets a chest at the end. */
export class UnioMyHelpView extends withSkin(BaseUiView, 'UnioMyHelpViewSkin') {
  #picks: Picks<Choice> | undefined;
  readonly #glow = this.scope.child();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelTip0.text = App.tr(4038);
    this.labelTip1.text = App.tr(4039);
    this.labelTip3.textFlow = App.tr2(4041);
    this.btnHelp.label = App.tr(4030);
  }

  override open(): void {
    super.open();
    this.#picks = undefined;
    const { LEGION_ADD_SUPPORT, LEGION_PUSH, LEGION_SUP_UPDATE_PUSH, LEGION_SUP_REW, LEGION_SUP_TIME_REW } = UnioEvent;
    this.scope.on([LEGION_ADD_SUPPORT, LEGION_PUSH, LEGION_SUP_UPDATE_PUSH], this.#draw, this);
    this.scope.on([LEGION_SUP_REW, LEGION_SUP_TIME_REW], this.#draw, this);
    this.scope.on(UnioEvent.LEGION_SUP_MESSAGE, () => ui.toast(App.tr(4049)));
    this.scope.tap(this.btnHelp, this.#requestItems, this);
    this.scope.tap(this.groupEff, this.#openChest, this);
    this.scope.tap(this.labelTip3, () => void UnioProxy.inst().legionSupMessageReq());
    this.subscribeItem.openWith(this.scope);
    this.#draw();
  }

  #draw(): void {
    const { mds: requests = [], msr: ownRecords = [], asr: otherRecords = [] } = unio().getSar() ?? {};
    const hasRequests = requests.length > 0;
    this.listGoods.visible = this.btnHelp.visible = !hasRequests;
    this.listSelect.visible = this.group.visible = hasRequests;
    this.labelTip.textFlow = App.tr2(hasRequests ? 4037 : 4036, this.#maxRequests);
    const own = linesOf(ownRecords, ({ gs: giver, gsi: receiver }) => (giver ? [4026, giver] : [4025, receiver]));
    const others = linesOf(otherRecords, ({ gs: giver, gsi: receiver }) => [4024, giver, receiver]);
    this.gropMyHelp.textFlow = parseMarkup(own || App.tr(4052));
    this.groupHelp.textFlow = parseMarkup(others || App.tr(4052));
    if (hasRequests) this.#showRequests(requests);
    else this.#showChoices();
  }

  // ---- choosing ----------------------------------------------------------------------------------------------------

  get #maxRequests(): number {
    return UnioConfig.number('seekHelp');
  }

  /** Fills the list of items. Later updates keep the selection. */
  #showChoices(): void {
    if (this.#picks) return;
    const choices = Object.values(UnioConfig.legion_support).map(({ id, item }) => ({
      id,
      itemData: ItemConfig.getItemData(item)!,
      scale: 0.9,
      isBottom: false,
      popItemTips: 0,
      // `requireSelection` only means that the cell can be selected.
      requireSelection: true,
    }));
    const list = listIn<Choice>(this.scope, this.listGoods, { row: SelectItemIconView, grid: GRID });
    list.refreshList(choices);
    this.#picks = new Picks(this.scope, list.itemList, { most: this.#maxRequests, atLimit: 'oldest', limitText: 4034 });
  }

  #requestItems(): void {
    const ids = this.#picks?.entries.map(({ id }) => id) ?? [];
    if (ids.length < this.#maxRequests) ui.toast(App.tr(4034, this.#maxRequests));
    else void UnioProxy.inst().legionAddSupportReq(ids);
  }

  // ---- received help -----------------------------------------------------------------------------------------------

  /** Returns the number of requested and received pieces. */
  #countPieces(): [requested: number, received: number] {
    const { mds: requests = [] } = unio().getSar() ?? {};
    const requested = requests.reduce((sum, request) => sum + (supportOf(request)?.['number'] ?? 0), 0);
    const received = requests.reduce((sum, { num }) => sum + num, 0);
    return [requested, Math.min(requested, received)];
  }

  #showRequests(requests: HelpRequest[]): void {
    this.#picks = undefined;
    const [requested, received] = this.#countPieces();
    const opened = Boolean(unio().getSar()?.box);
    const list = listIn<HelpRequest>(this.scope, this.listSelect, {
      row: UnioHelpGoodsItemRenderer,
      across: true,
      gap: 30,
    });
    list.refreshList(requests.filter(supportOf), true);
    this.labelTip2.textFlow = App.tr2(4040, received, requested);
    this.labelTip3.visible = received < requested;
    this.btnBox.source = opened ? OPEN_CHEST : CLOSED_CHEST;
    this.#glow.clear();
    if (received === requested && !opened) this.#glow.clip(this.groupEff, GLOW, GLOW_AT);
  }

  #openChest(): void {
    const [requested, received] = this.#countPieces();
    const reward = pairs(UnioConfig.setting('helpReward'));
    if (received < requested) App.CtrlMgr.getCtrl(10016)?.openUnioCommon(reward, App.tr(4004), App.tr(4035));
    else if (unio().getSar()?.box) ui.toast(App.tr(4043));
    else void UnioProxy.inst().legionSupTimeRewReq();
  }
}
