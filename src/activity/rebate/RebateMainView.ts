import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { BaseUiView } from '../../core/views/BaseUiView';
import { VerticalLayout } from '../../engine';
import type { RebateItemRendererSkin, RebateMainSkin } from '../../skins.gen';
import { type Button, ClaimRow, CommonListBase, GO_LOOK, RewardState, StringUtils } from '../../ui';
import type { Rebate, Tier } from './Rebate';

const TIME_LEFT = 9106;
const RULES = 3005;

/** What was recharged while a rebate ran, and what that brings. */
export class RebateMainView extends BaseUiView {
  #tiers?: CommonListBase<Tier>;

  constructor(readonly rebate: Rebate) {
    super();
    this.skinName = rebate.look.skin;
    this.setResGp('release_10040');
  }

  override open(): void {
    super.open();
    const { banner = '', describe = '' } = this.rebate.entry.atmp ?? {};
    const { slogan, event } = this.rebate.look;
    this.banner.source = banner;
    if (slogan) this.lcLb.textFlow = App.tr2(slogan);
    else this.lcLb.text = describe;
    this.#openTiers();
    this.scope.on(event, this.#refresh, this);
    this.scope.tap(this.helpBtn, () =>
      App.EventMgr.event(CommEvent.SHOW_HELP_FORM, { title: App.tr(RULES), describ: describe }),
    );
    this.scope.every(1000, this.#tick, this);
    this.#tick();
  }

  #openTiers(): void {
    this.#tiers ??= this.#makeTiers();
    this.#tiers.open();
    this.scope.add(() => this.#tiers!.close());
    this.#refresh();
    this.#tiers.scrollToTop();
  }

  #makeTiers(): CommonListBase<Tier> {
    const { rowSkin, gap, arrowsOut } = this.rebate.look;
    const { width, height } = this.itemGroup;
    const layout = Object.assign(new VerticalLayout(), { gap });
    const list = new CommonListBase<Tier>({
      render: RebateItemRenderer,
      layout,
      width,
      height,
      isNest: true,
      canScroller: true,
    });
    list.itemList.rendererSkin = rowSkin;
    this.itemGroup.addChild(list);
    if (arrowsOut) list.setArrowOff(arrowsOut);
    return list;
  }

  #refresh(): void {
    this.#tiers!.refreshList(this.rebate.tiers);
  }

  #tick(): void {
    this.cdLb.textFlow = App.tr2(TIME_LEFT, this.rebate.entry.getActivityLeftCDDesc());
  }
}

export interface RebateMainView extends RebateMainSkin {}

const REACHED = 9102;
const ON_THE_WAY = 9101;

export class RebateItemRenderer extends ClaimRow<Tier> {
  protected override looks = {
    [RewardState.CAN_GET]: { text: 9104 },
    [RewardState.CANT_GET]: { text: 9105, ...GO_LOOK },
  };
  protected override state = ({ state }: Tier): RewardState => state;
  protected override claim = ({ rebate, target }: Tier): void => rebate.claim(target);
  protected override jump = ({ rebate }: Tier) => rebate.entry.linked;

  protected override get button(): Button {
    return this.goBtn;
  }

  protected override get stamp() {
    return this.getImg;
  }

  protected override draw(tier: Tier): void {
    super.draw(tier);
    const { target, rewardList, rebate, state } = tier;
    const { title, icons } = rebate.look;
    const reached = state !== RewardState.CANT_GET;
    const amounts = [reached ? target : rebate.entry.recharge, target].map(amount =>
      StringUtils.getResourcesStr(amount),
    );
    this.missionLb.textFlow = App.tr2(title, target);
    this.processLb.textFlow = App.tr2(reached ? REACHED : ON_THE_WAY, ...amounts);
    this.showRewards(this.rewardGroup, rewardList, icons);
  }
}

export interface RebateItemRenderer extends RebateItemRendererSkin {}
