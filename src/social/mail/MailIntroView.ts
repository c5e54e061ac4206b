import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { MAILBOX } from '../../core/views/screens';
import { RichText, showItems, withSkin } from '../../ui';
import { MailEvent } from './MailEvent';
import type { Msg } from './MailModel';
import { MailProxy } from './MailProxy';
import { contentOf, showEnvelope } from './wording';

/** Argument of the mailbox. */
const RETURNS = true;
const WIDTH = 580;
/** With more attachments than this, their icons are smaller. */
const MAX_LARGE_ICONS = 4;

/** A mail with its attachments. */
export class MailIntroView extends withSkin(BaseUiView, 'MailIntroViewSkin') {
  #id = 0;

  get #mail(): Msg | undefined {
    return App.UserData.mail.mail(this.#id);
  }

  override open(id: number): void {
    super.open();
    this.#id = id;
    this.scope.tap(this.btnBack, this.closeSelf, this);
    this.scope.tap(this.btnGet, () => void MailProxy.inst().mailGetitemReq(id));
    this.scope.on(MailEvent.MAIL_GETITEM, this.setGetBtn, this);
    this.scope.on([MailEvent.MAIL_PUSH, MailEvent.MAIL_SYSTEMDEL_PUSH], this.#update, this);
    this.scope.on(MailEvent.MAIL_LOADDATA, this.#update, this);
    this.initData();
  }

  /** Closes the mail if it was deleted. After a reconnect, it may be on a page that has to load again. */
  #update(): void {
    const { mail } = App.UserData;
    if (this.#mail) this.setGetBtn();
    else if (mail.hasMore) void MailProxy.inst().loadMore(mail.getMailData().length);
    else this.closeSelf();
  }

  initData(): void {
    const mail = this.#mail;
    if (!mail) {
      this.scope.frames(1, this.closeSelf, this);
      return;
    }
    showEnvelope(this, mail);
    this.#showWords(contentOf(mail));
    const goods = mail.r ?? [];
    this.groupTitle.visible = this.groupTitle.includeInLayout = goods.length > 0;
    this.adjunct.text = App.tr(2003);
    showItems(this.scope, this.listGoods, goods, { scale: goods.length > MAX_LARGE_ICONS ? 0.85 : 1, gap: 14 });
    this.setGetBtn();
  }

  /** Shows each paragraph in a text of its own, because the markup of chat messages has no line breaks. */
  #showWords(words: string): void {
    this.contGp.removeChildren();
    for (const paragraph of words.split('\n')) {
      const text = new RichText(WIDTH);
      text.setParse(paragraph || ' ');
      this.contGp.addChild(text);
    }
    this.scrollerText.viewport!.scrollV = 0;
  }

  setGetBtn(): void {
    const { r: goods, get: taken } = this.#mail ?? {};
    this.btnGet.visible = Boolean(goods?.length);
    this.btnGet.label = App.tr(taken ? 2004 : 2002);
    this.btnGet.setEnabled(!taken);
  }

  /** Opens the mailbox, which closes the mail. */
  override closeSelf(): void {
    App.ViewMgr.open(MAILBOX, RETURNS);
  }
}
