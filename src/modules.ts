import fund from './account/fund/module';
import recharge from './account/recharge/module';
import shop from './account/shop/module';
import subscribe from './account/subscribe/module';
import task from './account/task/module';
import vip from './account/vip/module';
import battle from './battle/module';
import halls from './city/halls/module';
import city from './city/module';
import common from './common/module';
import type { ModuleManifest } from './core/module';
import book from './growth/books/module';
import boundary from './growth/boundary/module';
import heroTools from './growth/heroTools/module';
import study from './growth/study/module';
import talismans from './growth/talismans/module';
import totem from './growth/totem/module';
import treasures from './growth/treasures/module';
import guide from './guide/module';
import artifact from './hero/gear/artifacts/module';
import hero from './hero/module';
import idle from './idle/module';
import newSystems from './idle/newSystems/module';
import today from './idle/today/module';
import legionAid from './legion/aid/module';
import legionBoss from './legion/boss/module';
import legionDragon from './legion/dragon/module';
import legion from './legion/module';
import legionSkill from './legion/skill/module';
import legionWar from './legion/war/module';
import bag from './player/bag/module';
import create from './player/create/module';
import player from './player/module';
import recruit from './recruit/module';
import chat from './social/chat/module';
import farm from './social/farm/module';
import friend from './social/friend/module';
import mail from './social/mail/module';
import rank from './social/rank/module';
import record from './social/record/module';
import ui from './ui/module';

/** Modules that the city of a new player needs. All activities and modes load later (`lazyModules.ts`). */
export const modules: ModuleManifest[] = [
  ui,
  common,
  player,
  create,
  bag,
  artifact,
  book,
  battle,
  hero,
  recruit,
  idle,
  today,
  newSystems,
  task,
  guide,
  halls,
  vip,
  recharge,
  fund,
  shop,
  subscribe,
  legion,
  legionAid,
  legionBoss,
  legionDragon,
  legionSkill,
  legionWar,
  treasures,
  study,
  boundary,
  talismans,
  heroTools,
  totem,
  chat,
  friend,
  mail,
  rank,
  record,
  farm,
  city,
];
