import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { JOIN_LEGION } from '../../core/views/screens';
import { UnioConfig } from '../../legion/UnioConfig';
import { ChatNewConfig, fromLevel } from '../../ui';
import type { ChatNewModel } from './ChatNewModel';
import { readInPlace } from './messages';
import { ChatChannel, type ChatMessage, type ChatSender } from './types';

/** A chat channel. */
export interface Channel {
  /** Returns its messages, oldest first, or `undefined` while there is no list for them. */
  list: () => ChatMessage[] | undefined;
  /** Returns the text before a speaker's name, such as his server or legion. */
  speakerOrigin?: (sender: ChatSender) => string | undefined;
  /** Whether the city's chat line may show its messages. By default, it may while the channel accepts messages. */
  inCityLine?: () => boolean;
  /** Whether it accepts messages now. The default is always. */
  acceptsMessages?: () => boolean;
  /** Returns the channel that this one replaces in the city's chat line while the player is in its mode. */
  replaces?: () => number | undefined;
}

declare module '../../core/contributions' {
  interface Contributions {
    /** Channels of modes, by their numbers. */
    channels?: Record<number, Channel>;
  }
}

const NEVER = () => false;

const ofServer = ({ sn }: ChatSender) => sn;
const ofLegion = ({ ln }: ChatSender) => ln;
const ofPost = ({ jb = 0 }: ChatSender): string | undefined => UnioConfig.legion_authority[jb]?.['name'];

/** Whether a channel is open to the player. With `tip`, tells why not, or offers a legion if only that is missing. */
export function mayEnter(channel: number, tip = true): boolean {
  const lacksLegion = channel === ChatChannel.LEGION && !App.UserData.find('unio')?.getLegion()?.id;
  const row = ChatNewConfig.chat_base[channel];
  if (!lacksLegion || !row) return ChatNewConfig.chatCanOpen(channel, tip);
  // If the player's level is too low, `fromLevel` shows a toast instead.
  if (tip && fromLevel(row.needlevel)(true)) App.ViewMgr.open(JOIN_LEGION);
  return false;
}

/** Names of the model's own message lists, each with its channel. */
export const OWN_LISTS = {
  crossmsgs: ChatChannel.CROSS,
  worldmsgs: ChatChannel.WORLD,
  unionmsgs: ChatChannel.LEGION,
  sysmsgs: ChatChannel.SYSTEM,
  contestmsgs: ChatChannel.CONTEST,
  examsgs: ChatChannel.EXAM,
} as const;

/** Returns all channels except the private one, which has a list for each partner. */
export function channelsOf(store: ChatNewModel): Record<number, Channel> {
  return {
    [ChatChannel.CROSS]: { list: () => store.crossmsgs, speakerOrigin: ofServer },
    [ChatChannel.WORLD]: { list: () => store.worldmsgs, speakerOrigin: ofLegion },
    [ChatChannel.LEGION]: { list: () => store.unionmsgs, speakerOrigin: ofPost },
    [ChatChannel.SYSTEM]: { list: () => store.sysmsgs },
    [ChatChannel.EXAM]: { list: () => store.examsgs, speakerOrigin: ofServer, inCityLine: NEVER },
    [ChatChannel.CONTEST]: { list: () => store.contestmsgs, speakerOrigin: ofServer, inCityLine: NEVER },
    ...Object.fromEntries(
      contributions
        .all('channels')
        .flatMap(channels => Object.entries(channels))
        .map(([id, channel]) => [id, { ...channel, list: () => readInPlace(channel.list()) }]),
    ),
  };
}
