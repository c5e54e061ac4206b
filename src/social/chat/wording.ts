import { App } from '../../core/App';
import { ChatNewConfig, DateUtils } from '../../ui';
import { ChatChannel, type ChatMessage, ChatMessageKind } from './types';

const CLOCK = 8;

/** Whether a player stands behind a message. */
export const isSpoken = ({ t }: ChatMessage): boolean =>
  t === ChatMessageKind.WORDS || t === ChatMessageKind.SHARE || t === ChatMessageKind.HORN;

/** How the game signs what it tells from a template. */
const signature = ({ temp = 0 }: ChatMessage): string => ChatNewConfig.chat_notice[temp]?.sendname || App.tr(1016);

/** Where in his channel a speaker belongs: his server, legion or post. */
const originOf = ({ c, sAct }: ChatMessage): string | undefined => App.UserData.chatnew.channels[c]?.head?.(sAct);

/** Over a message: who says it, and when. */
export function headOf(message: ChatMessage): string {
  const { c, t, sAct } = message;
  const time = DateUtils.formatByType(message.st, CLOCK);
  if (t === ChatMessageKind.NOTICE) return App.tr(7001, signature(message), time);
  if (!isSpoken(message)) return App.tr(7001, App.tr(7002), time);
  if (c === ChatChannel.PRIVATE) return App.tr(1073, sAct.n, time);
  const origin = originOf(message);
  return origin ? App.tr(1071, origin, sAct.n, time) : App.tr(7001, sAct.n, time);
}

/** Before a message in the city's bar. */
export function speakerOf(message: ChatMessage): string {
  const { c, sAct } = message;
  if (c === ChatChannel.PRIVATE) return `${sAct.n}:`;
  if (c === ChatChannel.SYSTEM || !isSpoken(message)) return `${signature(message)}:`;
  const origin = originOf(message);
  return `${origin ? `[${origin}] ` : ''}${sAct.n}:`;
}
