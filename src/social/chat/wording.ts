import { App } from '../../core/App';
import { ChatNewConfig, DateUtils } from '../../ui';
import { ChatChannel, type ChatMessage, ChatMessageKind } from './types';

const CLOCK = 8;

/** Whether a player stands behind a message. */
export const isSpoken = ({ t }: ChatMessage): boolean =>
  t === ChatMessageKind.WORDS || t === ChatMessageKind.SHARE || t === ChatMessageKind.HORN;

/** Over a message: who says it, and when. */
export function headOf(message: ChatMessage): string {
  const { c, t, temp = 0, sAct } = message;
  const time = DateUtils.formatByType(message.st, CLOCK);
  if (t === ChatMessageKind.NOTICE)
    return App.tr(7001, ChatNewConfig.chat_notice[temp]?.sendname || App.tr(1016), time);
  if (!isSpoken(message)) return App.tr(7001, App.tr(7002), time);
  if (c === ChatChannel.PRIVATE) return App.tr(1073, sAct.n, time);
  const head = App.UserData.chatnew.channels[c]?.head?.(sAct);
  return head ? App.tr(1071, head, sAct.n, time) : App.tr(7001, sAct.n, time);
}
