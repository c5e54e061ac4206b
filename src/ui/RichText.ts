import { App } from '../core/App';
import { toastComingSoon } from '../core/boot/lazyLoader';
import { CommEvent } from '../core/CommEvent';
import { contributions } from '../core/contributions';
import { SHARED_GENERAL } from '../core/views/screens';
import {
  Component,
  charWidth,
  Image,
  Label,
  layLines,
  parseMarkup,
  plainText,
  TEXT_CONTINUES,
  TEXT_FONT,
  type TextRun,
  toColor,
  UIEvent,
} from '../engine';
import type { SharedHero } from '../hero/Hero';
import { ItemConfig } from './items/ItemConfig';
import { JumpUtils } from './JumpUtils';
import { ChatNewConfig } from './text/ChatNewConfig';
import { ColorUtils } from './text/ColorUtils';

const FONT_SIZE = 22;
const LINE_SPACING = 10;
const EMOJI_SIZE = 35;
const PARCHMENT_TEXT = 0x66615c;
const WHITE = 0xffffff;
const STYLE = { fontFamily: TEXT_FONT, size: FONT_SIZE, bold: false, lineSpacing: LINE_SPACING };

declare module '../core/contributions' {
  interface Contributions {
    /** Targets of links in messages, other than screens and items. Each function receives the message with the link. */
    links?: { [what in Link]?: (message: RichText) => unknown };
  }
}

/** A shared fight, a shared legion, or a player's request for a card, which others can give him. */
type Link = 'fight' | 'legion' | 'gift';

/** A token: at least two characters between two @ signs. */
const TOKEN = /@[\s\S][^@]+@/g;

/** Data that a player has shared in a message. Every link in the message opens it. */
export interface ShareData {
  /** Id and type of a fight, id of a legion, or a general. */
  fid?: number;
  ty?: number;
  lid?: number;
  hv?: SharedHero;
  /** Whether the player has shared it himself. */
  self?: boolean;
}

type Piece = { kind: 'plain' | 'styled' | 'item' | 'emoji'; text: string };

const KINDS: [RegExp, Piece['kind']][] = [
  // One of these letters is enough, but texts contain the whole word "style".
  [/@[style][^@]+@/, 'styled'],
  [/@\d+@/, 'item'],
  [/@[\u4e00-\u9fa5]{2}@/, 'emoji'],
];

/** Splits a message into plain text and tokens. */
function cutMessage(markup: string): Piece[] {
  const pieces: string[] = [];
  let at = 0;
  for (const match of markup.matchAll(TOKEN)) {
    pieces.push(markup.slice(at, match.index).replaceAll('\n', ''), match[0]);
    at = match.index + match[0].length;
  }
  pieces.push(markup.slice(at).replaceAll('\n', ''));
  return pieces
    .filter(Boolean)
    .map(text => ({ text, kind: (text.startsWith('@') && KINDS.find(([test]) => test.test(text))?.[1]) || 'plain' }));
}

/** A message of a chat or a notice, with links to screens and items, and emoji. */
export class RichText extends Component {
  static readonly RICH_TEXT_FLAG = '@#@';
  readonly EMOJI_WIDTH_HEIGHT = EMOJI_SIZE;

  LINE_MAX_WIDTH: number;
  CAL_HEIGHT = 0;
  template = '';
  channel = 0;
  defaultColor = PARCHMENT_TEXT;
  txtLabel: Label | undefined;
  imgArray: Image[] = [];
  svo: ShareData | undefined;
  /** Id of the player who has sent the message. */
  sendAid: number | undefined;
  msgData: unknown;

  /** With `fromMainDown` it only measures. The parent places label and pictures itself. */
  constructor(
    width = 0,
    private readonly fromMainDown = false,
  ) {
    super();
    this.LINE_MAX_WIDTH = width || 430;
    this.once(UIEvent.REMOVED, this.close, this);
  }

  /** Shows a message. Players' texts are already escaped, so they can contain items and emoji but no other markup. */
  setParse(markup: string, channel = 0, color = PARCHMENT_TEXT): void {
    Object.assign(this, { template: markup, channel, defaultColor: color });
    this.parseStart();
  }

  parseStart(): void {
    this.removeChildren();
    this.imgArray = [];
    this.CAL_HEIGHT = 0;
    this.width = this.height = 0;
    if (!this.template) return;
    const runs: TextRun[] = [];
    for (const piece of cutMessage(this.template)) this.#add(piece, runs);
    if (runs.length) this.#layOut(this.defaultColor === WHITE ? runs.map(ChatNewConfig.brightened) : runs);
  }

  #add({ kind, text }: Piece, runs: TextRun[]): void {
    if (kind === 'plain') runs.push(...parseMarkup(text));
    else if (kind === 'styled') runs.push(...this.#styled(text));
    else if (kind === 'item') runs.push(...this.#item(Number.parseInt(text.replaceAll('@', ''), 10)));
    else this.#emoji(text.replaceAll('@', ''), runs);
  }

  /** Parses "@style" with markup, optionally followed by "|" and a jump id. */
  #styled(token: string): TextRun[] {
    const [markup = '', jump] = token.replace('@style', '').replace('@', '').split('|');
    const runs = parseMarkup(markup);
    // In a message with shared data, any link opens that data. The word `server` only makes the text a link.
    const href = jump === undefined ? (this.#hasSharedData ? 'server' : undefined) : `jump#${jump}`;
    // The link applies only if the text has a style of its own.
    return markup.includes('<font') && href ? runs.map(run => ({ ...run, href: run.href ?? href })) : runs;
  }

  #item(id: number): TextRun[] {
    const row = ItemConfig.getItemData(id);
    if (!row) return [];
    const color =
      this.defaultColor === WHITE
        ? toColor(ChatNewConfig.getChatQualityColor(row.quality, true))
        : ColorUtils.getHexColorByQuality(row.quality);
    return [{ text: `【${row.name}】`, color, underline: true, href: `item#${id}` }];
  }

  /** Adds an emoji. Spaces in the text reserve its place. */
  #emoji(name: string, runs: TextRun[]): void {
    const blank = charWidth(' ', TEXT_FONT, FONT_SIZE);
    let line = layLines([...runs, TEXT_CONTINUES], STYLE, this.LINE_MAX_WIDTH).at(-1)!;
    if (line.width + EMOJI_SIZE > this.LINE_MAX_WIDTH) {
      runs.push({ text: '\n' });
      line = layLines([...runs, TEXT_CONTINUES], STYLE, this.LINE_MAX_WIDTH).at(-1)!;
    }
    const source = ChatNewConfig.getEmojiSource(name);
    this.imgArray.push(
      Object.assign(new Image(source), {
        width: EMOJI_SIZE,
        height: EMOJI_SIZE,
        x: line.width,
        y: line.y - (EMOJI_SIZE - FONT_SIZE) / 2,
      }),
    );
    runs.push({ text: ' '.repeat(Math.ceil(EMOJI_SIZE / blank)) });
  }

  #layOut(runs: TextRun[]): void {
    const label = new Label();
    Object.assign(label, {
      size: FONT_SIZE,
      textColor: this.defaultColor,
      width: this.LINE_MAX_WIDTH,
      lineSpacing: LINE_SPACING,
    });
    label.textFlow = runs;
    label.on(UIEvent.LINK, this.clickLabel, this);
    this.txtLabel = label;
    const lines = layLines(runs, STYLE, this.LINE_MAX_WIDTH).length;
    this.CAL_HEIGHT = FONT_SIZE * lines + LINE_SPACING * (lines - 1);
    this.width = this.LINE_MAX_WIDTH;
    this.height = this.CAL_HEIGHT;
    if (this.fromMainDown) return;
    if (plainText(runs).trim()) this.addChild(label);
    for (const image of this.imgArray) this.addChild(image);
  }

  // ---- links -----------------------------------------------------------------------------------------------------

  get #hasSharedData(): boolean {
    const { self, fid, lid, ty, hv } = this.svo ?? {};
    return !self && Boolean(fid || lid || ty || hv);
  }

  clickLabel({ data = '' }: { data?: string }): void {
    if (this.svo && Object.keys(this.svo).length && !this.svo.self) {
      this.#openShared(this.svo);
      return;
    }
    const [kind, argument = ''] = data.split('#');
    if (kind === 'jump') {
      if (argument === 'openGive') this.#openLink('gift');
      else void JumpUtils.jumpToView(argument);
    } else if (kind === 'item' || kind === 'preview') {
      App.EventMgr.event(CommEvent.CommEvent_ITEM_TIPS, ItemConfig.getItemData(argument));
    }
  }

  #openShared({ fid, lid, hv }: ShareData): void {
    if (fid) this.#openLink('fight');
    else if (lid) this.#openLink('legion');
    else if (hv) App.ViewMgr.open(SHARED_GENERAL, hv);
  }

  #openLink(link: Link): void {
    const open = contributions.all('links').find(own => own[link])?.[link];
    if (open) open(this);
    else toastComingSoon();
  }

  close(): void {
    this.removeChildren();
    this.txtLabel?.offAll(UIEvent.LINK);
    this.txtLabel = undefined;
    this.imgArray = [];
    this.svo = this.sendAid = this.msgData = undefined;
    this.template = '';
    this.width = this.height = 0;
  }
}
