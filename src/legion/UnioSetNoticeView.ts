import { App } from '../core/App';
import { UIEvent } from '../engine';
import { DialogView, withSkin } from '../ui';
import { requireRight } from './rights';
import { LimitsType } from './types';
import { UnioConfig } from './UnioConfig';
import { UnioProxy } from './UnioProxy';
import { showCharactersLeft, submit } from './UnioUtils';

/** Edits the notice for the members. */
export class UnioSetNoticeView extends withSkin(DialogView, 'UnioManangeSkin') {
  protected override readonly dialog = { title: 2109 };

  override getCurrentState(): string {
    return 'n1';
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnSave.label = App.tr(2123);
    this.textinputNotice.multiline = true;
    this.textinputNotice.maxChars = UnioConfig.number('unionNotice');
  }

  override open(): void {
    super.open();
    const hasRight = requireRight(this.scope, LimitsType.SETNOTICE, 2176, this.btnSave);
    this.textinputNotice.text = App.UserData.unio.getNotice() || UnioConfig.setting('defaultNotice');
    this.scope.listen(this.textinputNotice, UIEvent.CHANGE, this.#drawCharactersLeft, this);
    this.scope.tap(this.btnSave, () => {
      if (hasRight()) submit(this, () => this.textinputNotice.text, UnioProxy.inst().legionUpdateNoticeReq);
    });
    this.#drawCharactersLeft();
  }

  #drawCharactersLeft(): void {
    showCharactersLeft(this.labelNum, this.textinputNotice);
  }
}
