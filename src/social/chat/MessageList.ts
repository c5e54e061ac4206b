import { Group, type ItemRenderer, type Scroller, UIEvent } from '../../engine';
import { ChatNewUtil, RichText } from '../../ui';
import type { ChatMessage } from './types';

/** Rows are created this far beyond the visible area. */
const MARGIN = 60;
const GAP = 12;

/** Height of the name above a bubble, padding around the text, and smallest heights of a bubble and a row. */
const BUBBLE_TOP = 34;
const PADDING = 25;
const MIN_BUBBLE_HEIGHT = 80;
const MIN_ROW_HEIGHT = 118;

const MEASURES_ONLY = true;
const ruler = { text: undefined as RichText | undefined };

/** Returns the height of a message's row without creating the row, to get the length of the whole list. */
function heightOf(message: ChatMessage): number {
  if (!message.renderH) {
    ruler.text ??= new RichText(0, MEASURES_ONLY);
    ruler.text.setParse(ChatNewUtil.markupOf(message), message.c);
    message.renderH = Math.max(
      MIN_ROW_HEIGHT,
      BUBBLE_TOP + Math.max(MIN_BUBBLE_HEIGHT, ruler.text.CAL_HEIGHT + PADDING),
    );
  }
  return message.renderH;
}

type Row = ItemRenderer<ChatMessage>;

/**
 * Virtual list of messages in a scroller. Only visible messages have a row, and they keep it while they stay visible.
 */
export class MessageList {
  #messages: readonly ChatMessage[] = [];
  /** Top of each message, then the bottom of the last one. */
  #tops: number[] = [0];
  #rows = new Map<ChatMessage, Row>();
  #unusedRows: Row[] = [];
  readonly #content = new Group();
  readonly #viewport: Group;

  constructor(
    private readonly scroller: Scroller,
    private readonly renderer: new () => Row,
  ) {
    this.#viewport = scroller.viewport!;
    this.#viewport.addChild(this.#content);
    scroller.onPermanent(UIEvent.CHANGE, this.#updateRows, this);
  }

  get messages(): readonly ChatMessage[] {
    return this.#messages;
  }

  get #maxScroll(): number {
    return Math.max(0, this.#tops.at(-1)! - this.#viewport.height);
  }

  /** Whether the player sees at least half of the newest message. */
  get isAtEnd(): boolean {
    const newestHeight = this.#tops.at(-1)! - (this.#tops.at(-2) ?? 0);
    return this.#viewport.scrollV >= this.#maxScroll - newestHeight / 2;
  }

  /** Shows these messages. The first visible message keeps its position, so that the player can continue to read. */
  show(messages: readonly ChatMessage[]): void {
    const firstVisible = this.#messages.findIndex((_, index) => this.#tops[index + 1]! > this.#viewport.scrollV);
    const offset = this.#viewport.scrollV - (this.#tops[firstVisible] ?? 0);
    const anchorId = this.#messages[firstVisible]?.id;
    const anchor = anchorId ? messages.findIndex(({ id }) => id === anchorId) : -1;
    this.#messages = [...messages];
    this.#tops = [0];
    for (const message of messages) this.#tops.push(this.#tops.at(-1)! + heightOf(message) + GAP);
    this.#content.height = this.#tops.at(-1)!;
    if (anchor >= 0) this.#viewport.scrollV = this.#tops[anchor]! + offset;
    this.#updateRows();
  }

  showEnd(): void {
    this.scroller.stopAnimation();
    this.#viewport.scrollV = this.#maxScroll;
    this.#updateRows();
  }

  /** Redraws all rows. */
  redraw(): void {
    for (const [message, row] of this.#rows) row.data = message;
  }

  clear(): void {
    this.show([]);
  }

  #updateRows(): void {
    const top = this.#viewport.scrollV - MARGIN;
    const bottom = top + this.#viewport.height + 2 * MARGIN;
    const inSight = new Map<ChatMessage, number>();
    this.#messages.forEach((message, index) => {
      if (this.#tops[index + 1]! > top && this.#tops[index]! < bottom) inSight.set(message, this.#tops[index]!);
    });
    for (const [message, row] of this.#rows) if (!inSight.has(message)) this.#removeRow(message, row);
    for (const [message, y] of inSight) (this.#rows.get(message) ?? this.#addRow(message)).y = y;
  }

  #removeRow(message: ChatMessage, row: Row): void {
    this.#rows.delete(message);
    this.#unusedRows.push(row);
    row.visible = false;
  }

  #addRow(message: ChatMessage): Row {
    const row = this.#unusedRows.pop() ?? this.#content.addChild(new this.renderer());
    row.visible = true;
    row.height = heightOf(message);
    row.data = message;
    this.#rows.set(message, row);
    return row;
  }
}
