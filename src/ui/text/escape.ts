import { escapeMarkup } from '../../engine';

/** Characters with a meaning in messages besides markup: tokens, separators, and colour placeholders. */
const SIGNS: Record<string, string> = { '@': '&commat;', '|': '&vert;', '#': '&num;' };

/** An item's id or an emoji's name between two @ signs. Anything shorter could be the beginning of another token. */
const TOKEN = /(@(?:\d{2,}|[\u4e00-\u9fa5]{2})@)/;

/** Escapes a player's text for use in markup. Apply it where the text enters, and never to texts of the tables. */
export const escapeText = (words: unknown): string =>
  escapeMarkup(String(words ?? '')).replace(/[@|#]/g, sign => SIGNS[sign]!);

/** Escapes a player's chat message, but keeps its items and emoji. */
export const escapeChatText = (words: unknown): string =>
  String(words ?? '')
    .split(TOKEN)
    .map((piece, index) => (index % 2 ? piece : escapeText(piece)))
    .join('');
