import { App } from '../../core/App';
import type { Label } from '../../engine';
import { DateUtils, escapeChatText, StringUtils } from '../../ui';
import { MailConfig } from './MailConfig';
import type { Msg } from './MailModel';

const DATE_FORMAT = 2;

interface Head {
  labelTitle: Label;
  labelSender: Label;
  labelGetTime: Label;
}

/** Shows the title, sender and date of a mail. */
export function showEnvelope({ labelTitle, labelSender, labelGetTime }: Head, { mid, title, st }: Msg): void {
  const template = MailConfig.system[mid];
  labelTitle.text = (mid ? template?.title : title) ?? '';
  labelSender.text = (mid && template?.sendname) || App.tr(2005);
  labelGetTime.text = App.tr(2006, DateUtils.formatByType(st, DATE_FORMAT));
}

/** The server may colour a value. The rest may come from players, so it is escaped. */
const COLOURED = /(<font color=["']?#?\w+["']?>)([^<>]*)(<\/font>)/;
const escapeValue = (value: unknown): string =>
  String(value ?? '')
    .split(COLOURED)
    .map((piece, index) => (index % 2 ? piece : escapeChatText(piece)))
    .join('');

/** Returns the text of a mail as markup. Placeholders within a value are not replaced. */
export function contentOf({ mid, content, rc }: Msg): string {
  const words = (mid ? MailConfig.system[mid]?.content : content) ?? '';
  return StringUtils.format(words, ...(rc ?? []).map(escapeValue));
}
