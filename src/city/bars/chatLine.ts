import { App } from '../../core/App';
import { UnioConfig } from '../../legion/UnioConfig';
import { ChatNewConfig } from '../../ui';

interface Sender {
  n: string;
  sn?: string;
  ln?: string;
  /** Post in the legion. */
  jb?: number;
}

/** A message as the chat's store keeps it. */
export interface Message {
  /** Channel and kind. */
  c: number;
  t: number;
  st: number;
  sAct: Sender;
  msg?: string;
  temp?: number;
  f?: unknown[];
  q?: Record<number, number>;
  mq?: number[];
  ts?: Record<number, number | number[]>;
}

const WORDS = 1;
const SHARED = 4;
const HORN = 5;
const CROSS_SERVER = 1;
const PRIVATE = 5;
const SYSTEM = 6;

const headed = (head: string | undefined, name: string): string => (head ? `[${head}] ${name}` : name);
const ofServer = ({ sn, n }: Sender): string => headed(sn, n);
const ofLegion = ({ ln, n }: Sender): string => headed(ln, n);
const ofPost = ({ jb = 0, n }: Sender): string => headed(UnioConfig.legion_authority[jb]?.['name'], n);

/** How a channel names those who speak in it; its notices are signed by the game. */
const NAMES: Record<number, (sender: Sender) => string> = {
  [CROSS_SERVER]: ofServer,
  2: ofLegion,
  4: ofPost,
  9: ofServer,
  10: ofServer,
  11: ofServer,
  12: ofServer,
};

const notice = ({ temp = 0 }: Message) => ChatNewConfig.chat_notice[temp];

export function senderOf(message: Message): string {
  const { c, t, sAct } = message;
  if (c === PRIVATE) return `${sAct.n}:`;
  if (!(c in NAMES) && c !== SYSTEM) return '';
  const spoken = t === WORDS || t === SHARED || (t === HORN && c === CROSS_SERVER);
  const name = spoken ? NAMES[c]?.(sAct) : undefined;
  return `${name ?? (notice(message)?.sendname || App.tr(1016))}:`;
}
