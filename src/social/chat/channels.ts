import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { UnioConfig } from '../../legion/UnioConfig';
import { ChatNewConfig, fromLevel } from '../../ui';
import type { ChatNewModel } from './ChatNewModel';
import { ChatChannel, type ChatMessage, type ChatSender } from './types';

/** A place where players talk. */
export interface Channel {
  /** Its messages, oldest first; nothing while there is no place to keep them. */
  list: () => ChatMessage[] | undefined;
  /** What stands before a speaker's name. */
  head?: (sender: ChatSender) => string | undefined;
  /** Whether its messages count for the city's line; without it as long as they are taken in. */
  inLine?: () => boolean;
  /** Whether messages are taken in just now; without it always. */
  takes?: () => boolean;
  /** The channel that is left out of the city's line meanwhile: the player stands where everybody talks here. */
  replaces?: () => number | undefined;
}

declare module '../../core/contributions' {
  interface Contributions {
    /** Channels that modes keep for themselves, by their numbers. */
    channels?: Record<number, Channel>;
  }
}

const NO_LEGION = 30016;
const NEVER = () => false;

const ofServer = ({ sn }: ChatSender) => sn;
const ofLegion = ({ ln }: ChatSender) => ln;
const ofPost = ({ jb = 0 }: ChatSender): string | undefined => UnioConfig.legion_authority[jb]?.['name'];

/** Whether a channel is open to the player; asked to, it says why not, and who only lacks a legion is led to one. */
export function mayEnter(channel: number, tip = true): boolean {
  const lacksLegion = channel === ChatChannel.LEGION && !App.UserData.find('unio')?.getLegion()?.id;
  const row = ChatNewConfig.chat_base[channel];
  if (!lacksLegion || !row) return ChatNewConfig.chatCanOpen(channel, tip);
  if (tip && fromLevel(row.needlevel)(true)) App.ViewMgr.open(NO_LEGION);
  return false;
}

/** Lists of the store's own, with the channels that they belong to. */
export const OWN_LISTS = {
  crossmsgs: ChatChannel.CROSS,
  worldmsgs: ChatChannel.WORLD,
  unionmsgs: ChatChannel.LEGION,
  sysmsgs: ChatChannel.SYSTEM,
  contestmsgs: ChatChannel.CONTEST,
  examsgs: ChatChannel.EXAM,
} as const;

/** All channels but the private one, which has a list for each partner. */
export function channelsOf(store: ChatNewModel): Record<number, Channel> {
  return {
    [ChatChannel.CROSS]: { list: () => store.crossmsgs, head: ofServer },
    [ChatChannel.WORLD]: { list: () => store.worldmsgs, head: ofLegion },
    [ChatChannel.LEGION]: { list: () => store.unionmsgs, head: ofPost },
    [ChatChannel.SYSTEM]: { list: () => store.sysmsgs },
    [ChatChannel.EXAM]: { list: () => store.examsgs, head: ofServer, inLine: NEVER },
    [ChatChannel.CONTEST]: { list: () => store.contestmsgs, head: ofServer, inLine: NEVER },
    ...Object.assign({}, ...contributions.all('channels')),
  };
}
