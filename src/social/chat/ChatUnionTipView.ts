import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { pairs } from '../../core/kv';
import { UnioConfig } from '../../legion/UnioConfig';
import { UnioEvent } from '../../legion/UnioEvent';
import { DialogView, ItemConfig, JumpUtils, withSkin } from '../../ui';

const LEGION_LIST_JUMP = 1501;

declare module '../../core/contributions' {
  interface Contributions {
    /** Opens the screen for founding a legion. Returns nothing if the player may not found one. */
    foundLegion?: () => unknown;
  }
}

/** Shown to players without a legion when they open something for members. */
export class ChatUnionTipView extends withSkin(DialogView, 'ChatUnionTipSkin') {
  protected override readonly dialog = { shade: 'bg' };

  override open(): void {
    super.open();
    const recharge = UnioConfig.number('foundRecharge');
    const [cost] = pairs(UnioConfig.setting('foundCost'));
    this.title.text = App.tr(1043);
    this.tip.text = App.tr(7826, recharge);
    this.tip.visible = this.tip.includeInLayout = recharge > 0;
    this.joinlb.text = App.tr(7827);
    this.createBtn.label = App.tr(7828);
    this.joinBtn.label = App.tr(7829);
    this.costicon.source = cost ? ItemConfig.getItemIcon(cost.k) : '';
    this.costlb.text = String(cost?.v ?? '');
    // A legion has accepted the player.
    this.scope.on(UnioEvent.LEGION_ALL_PUSH, this.closeSelf, this);
    this.scope.tap(this.createBtn, this.doCreateUnion, this);
    this.scope.tap(this.joinBtn, this.doJoinUnion, this);
  }

  doCreateUnion(): void {
    const [foundLegion] = contributions.all('foundLegion');
    if (foundLegion ? foundLegion() : JumpUtils.jumpToView(LEGION_LIST_JUMP)) this.closeSelf();
  }

  doJoinUnion(): void {
    this.closeSelf();
    void JumpUtils.jumpToView(LEGION_LIST_JUMP);
  }
}
