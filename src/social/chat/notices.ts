import { App } from '../../core/App';
import { type Group, type ItemTap, layLines, parseMarkup, plainText, type TextRun, UIEvent } from '../../engine';
import { ChatNewEvent, DialogView, listIn, Row, withSkin } from '../../ui';
import { ChatNewProxy } from './ChatNewProxy';
import type { ChatNoticeEntry } from './types';

const NOTICE_LIST = 30017;
const NOTICE = 30018;
const PULSE_MS = 500;

/** How many lines of a notice a row shows, and how many letters of the next line. */
const LINES = 3;
const LETTERS = 7;

function beginningOf(lines: readonly { runs: readonly TextRun[] }[]): TextRun[] {
  const fullLines = lines.slice(0, LINES).flatMap(({ runs }) => [...runs, { text: '\n' }]);
  return [...fullLines, { text: `${plainText(lines[LINES]!.runs).slice(0, LETTERS)}......` }];
}

export class NoticeItemRenderer extends withSkin(Row<ChatNoticeEntry>, 'NoticeItemRendererSkin') {
  protected override draw({ title, context, isRead }: ChatNoticeEntry): void {
    this.title.textFlow = parseMarkup(title);
    const runs = parseMarkup(context);
    const lines = layLines(runs, this.context, this.context.explicitWidth);
    const isLong = lines.length > LINES;
    this.context.textFlow = isLong ? beginningOf(lines) : runs;
    this.more.text = isLong ? App.tr(14702) : '';
    // The part `isRead` is the mark of unread notices.
    this.isRead.visible = !isRead;
    this.isRead.scale = 1;
    if (isRead) return;
    this.scope
      .tween(this.isRead, { loop: true })
      .to({ scale: 1.05 }, PULSE_MS, 'sineInOut')
      .to({ scale: 1 }, PULSE_MS, 'sineInOut');
  }
}

/** List of the game's notices. */
export class NoticeMainView extends withSkin(DialogView, 'NoticeMainViewSkin') {
  protected override readonly dialog = { shade: 'rectBg' };

  override open(): void {
    super.open();
    this.tips.text = App.tr(14704);
    this.scope.on([ChatNewEvent.CHAT_DEL_NOTICE_RED_DOT, ChatNewEvent.CHAT_NOTICE_PUSH], this.initList, this);
    const list = listIn(this.scope, this.list as Group, { row: NoticeItemRenderer, gap: 10 });
    this.scope.listen(list.itemList, UIEvent.ITEM_TAP, ({ data }: { data?: ItemTap<ChatNoticeEntry> }) => {
      App.ViewMgr.open(NOTICE, data!.item);
      this.closeSelf();
    });
    this.initList();
  }

  initList(): void {
    const notices = [...App.UserData.chatnew.notices].sort((a, b) => a.showOrder - b.showOrder);
    listIn<ChatNoticeEntry>(this.scope, this.list as Group, { row: NoticeItemRenderer }).refreshList(notices, true);
  }
}

/** Full text of a notice. Closing it returns to the list. */
export class NoticeinProView extends withSkin(DialogView, 'NoticeinProViewSkin') {
  protected override readonly dialog = { shade: 'rectBg', closeButtons: ['sure'] };

  override open({ id, title, context }: ChatNoticeEntry): void {
    super.open();
    this.sure.label = App.tr(14703);
    this.title.textFlow = parseMarkup(title);
    this.context.textFlow = parseMarkup(context);
    void ChatNewProxy.inst().noticeReadReq(id);
  }

  override closeSelf(): void {
    super.closeSelf();
    App.ViewMgr.open(NOTICE_LIST);
  }
}
