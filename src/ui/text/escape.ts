import { escapeMarkup } from '../../engine';

/** Signs that mean something in messages besides markup: tokens, their parts, and places for colours. */
const SIGNS: Record<string, string> = { '@': '&commat;', '|': '&vert;', '#': '&num;' };

/** An item's number or an emoji's name between two signs. What is shorter, readers take for the beginning of another. */
const TOKEN = /(@(?:\d{2,}|[\u4e00-\u9fa5]{2})@)/;

/** Players' words, safe to stand in markup: use it where they enter, never on texts of the tables. */
export const escapeText = (words: unknown): string =>
  escapeMarkup(String(words ?? '')).replace(/[@|#]/g, sign => SIGNS[sign]!);

/** What players typed into a chat: it may name items and emoji, and nothing else. */
export const escapeChatText = (words: unknown): string =>
  String(words ?? '')
    .split(TOKEN)
    .map((piece, index) => (index % 2 ? piece : escapeText(piece)))
    .join('');
