import { App } from '../../core/App';
import { GameUtils } from '../../core/GameUtils';
import type { RedRule } from '../../core/handin';

const words = (text: string): string[] => text.trim().split(/\s+/);

const HEROES = 1;

/** Every growth of a general, and everything that he can be grown with. */
const HERO_NEWS = words(`
  DAOJU_GX BATTLE_FIGHT_SAVE_ARRAY VIP_LVUP ARTIFACT_STRENGTHEN_FIN
  HERO_HERO_EXPAND HERO_UPSTAR HERO_UPGRADE HERO_AWAKE HERO_UPDATE_ATTRIBUTE_PRE HERO_FIGHT_SAVE_ARRAY
  HERO_SOUL_PUT_FIN HERO_SOUL_PUT_OFF_FIN HERO_EQUIP_COUNT_UPDATE HERO_EQUIP_UPDATE HERO_EQUIP_LOCK
  HERO_TOOL_PUTON HERO_TOOL_PUTOFF HERO_TOOL_STRENG HERO_TOOL_PRACTICE HERO_BOOK_PUTON HERO_BOOK_PUTOFF
  HERO_SYMBOL_PUTON HERO_SYMBOL_PUTOFF SYMBOL_UPGRADE SYMBOL_UP_STAR SYMBOL_ACTIVE
  HERO_FATE_PUTON HERO_FATE_PUTOFF FATE_LOAD_DATA FATE_ASTROLOGY FATE_ACTIVE_HONK FATE_UP_RANK
  HERO_POTENTIAL_TRAIN HERO_POTENTIAL_TRAIN_SAVE HERO_POTENTIAL_PRACTICE HERO_POTENTIAL_ADVANCE
  HERO_USE_POTENTIAL_PELLET
`);

function heroesCanGrow(): boolean {
  const [bag, hero, battle] = ['bag', 'hero', 'battle'].map(field => App.UserData.look(field));
  if (!GameUtils.systemCanOpen(HEROES, false)) return false;
  return (
    hero.getMergeHeroRed() || bag?.shardRedPoint || battle.getBattleHeros().some((id: number) => hero.getHeroRed(id))
  );
}

/** The bottom bar's dots. Those of modules that are not there stay off. */
export const DOTS = {
  wujiangBtn: { on: HERO_NEWS, test: heroesCanGrow },
  bagBtn: { on: ['BAG_UPDATECITY', 'BAG_UPDATE'], test: () => Boolean(App.UserData.look('bag')?.redPoint) },
  emailBtn: {
    on: ['MAIL_RED', 'AVATAR_UPDATE_PUSH'],
    test: () => Boolean(App.UserData.look('mail')?.mailRed()),
  },
  lainmBtn: { on: ['LEFION_RED'], test: () => Boolean(App.UserData.look('unio')?.judgeUnioRed()) },
  vipBtn: { on: ['VIP_RED'], test: () => Boolean(App.UserData.look('vipModel')?.needRed()) },
  chat: {
    on: words('ChatNewEvent_MESSAGE_PUSH ChatNewEvent_LOAD_PRIVATE_CHAT_RES ChatNewEvent_CHAT_PRIVATE_DEL_RES'),
    test: () => Boolean(App.UserData.look('chatnew')?.getPrivateAllRed()),
  },
} satisfies Record<string, RedRule>;
