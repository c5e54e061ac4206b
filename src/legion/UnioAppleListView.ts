import { App } from '../core/App';
import type { GameEvent } from '../core/EventMgr';
import { ui } from '../core/ui';
import { DialogView, listIn, withSkin } from '../ui';
import { requireRight } from './rights';
import { UnioAppleItemRenderer } from './rows';
import { LimitsType, type UnioAppleEntry } from './types';
import { UnioEvent } from './UnioEvent';
import { UnioProxy } from './UnioProxy';

const RED_OUTLINE = '0x7C2A1C';

/** Lists the applications to join. */
export class UnioAppleListView extends withSkin(DialogView, 'UnioListViewSkin') {
  protected override readonly dialog = { title: 2115 };
  #shownCount = 0;

  override getCurrentState(): string {
    return 'n3';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The skin is shared with other lists. Here, `btnCreate` rejects all applications, and `btnEnter` accepts them.
    Object.assign(this.btnCreate, { label: App.tr(2184), skColor: RED_OUTLINE }).setStroke();
    this.btnEnter.label = App.tr(2185);
    this.nobodyLb.text = App.tr(2191);
    this.nobody.visible = false;
  }

  override open(): void {
    super.open();
    const hasRight = requireRight(this.scope, LimitsType.APPLY, 2175, this.btnCreate, this.btnEnter);
    const answerAll = (accept: 0 | 1) => () => {
      if (hasRight()) void UnioProxy.inst().oneKeyDealReq(accept);
    };
    this.scope.on(UnioEvent.LEGION_APPLYLIST, this.#draw, this);
    this.scope.on(UnioEvent.LEGION_DEALAPPLY, this.#onApplicationAnswered, this);
    this.scope.on(UnioEvent.ONE_KEY_DEAL, this.#load, this);
    this.scope.on(UnioEvent.LEGION_PUSH, this.#reloadIfChanged, this);
    this.scope.tap(this.btnCreate, answerAll(0));
    this.scope.tap(this.btnEnter, answerAll(1));
    this.scope.load(this.#load, this);
  }

  /** Reloads the list after new applications or other officers' answers, if the player still has the right. */
  #reloadIfChanged(): void {
    const { unio } = App.UserData;
    // `aln` is the number of applications.
    if (unio.unioInfo?.aln !== this.#shownCount && unio.getLimits(LimitsType.APPLY)) this.#load();
  }

  #load(): void {
    void UnioProxy.inst().legionApplyListReq();
  }

  #draw({ data: { al = [] } }: GameEvent<{ al?: UnioAppleEntry[] }>): void {
    this.#shownCount = al.length;
    this.nobody.visible = !al.length;
    listIn<UnioAppleEntry>(this.scope, this.listItem, { row: UnioAppleItemRenderer, gap: 8 }).refreshList(al);
  }

  #onApplicationAnswered({ data: { accept } }: GameEvent<{ accept: number }>): void {
    ui.toast(App.tr(accept === 1 ? 2134 : 2135), true);
    this.#load();
  }
}
