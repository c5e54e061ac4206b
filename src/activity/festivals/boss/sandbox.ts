import { heroNamed } from '../../../../resource/config/heroes';
import type { Player } from '../../../../sandbox/answers';
import { boards } from '../../../../sandbox/board';
import { contest } from '../../../../sandbox/life';
import { grant, pairs } from '../../../../sandbox/player';
import { NOT_ENOUGH } from '../../../../sandbox/refusals';
import { sellTry } from '../../../../sandbox/tries';
import { personOf } from '../../../../sandbox/world';
import { SaveArrayType } from '../../../battle/lineUp';
import { enemiesOf, fighters, lineUps, strikeAt, toEnemyUnits } from '../../../battle/sandbox';
import { mailRankRewards, serveActivity } from '../../sandbox';
import { BOSS, BOSS_NAME } from './boss';
import { activity_base } from './tables';

const ID = 10_068;
const BOARD = 24;
const OVER = { state: 1796 };
const PRICES = '1:50;1:80;1:120;1:200';
/** Number of free tries a day, and of tries that can be bought each day. */
const [FREE, FOR_SALE] = [3, 8];
const PRIZES =
  '1,1:3000;30203:5|2,1:2000;30203:4|3,1:1500;30203:3|4-10,1:800;30203:2|11-20,1:400;30203:1|21-50,1:200;30201:50';
/** Reward of each fight, won or lost. */
const FIGHT_REWARD = '28:30;2:50000';
/** Generals with a bonus against the boss. */
const FAVOURED = ['刘备', '关羽', '张飞'].map(name => heroNamed(name).id);
const BONUS = 0.5;
/** Health of the boss at the start of each fight, too high for any player. */
const LIFE = 30_000_000;

/** Other players fight all day. */
const damageRanking = contest(BOARD, { topPoints: 3_200_000, gainPerMinute: 9000 });

const lineUpOf = (player: Player, id: number) => {
  const own = fighters(player, lineUps(player)[SaveArrayType.SHOW]!);
  return toEnemyUnits(id === player.record.id ? own : (personOf(id)?.lineUp ?? []));
};

const ranked = (player: Player) => damageRanking.places(player).filter(({ p }) => p > 0);

boards[BOARD] = player => {
  const as = ranked(player).map(row => ({ ...row, zr: lineUpOf(player, row.i) }));
  const lastOf = (places: string) => as[Number(places.split(',')[0]!.split('-').at(-1)) - 1];
  return { as, me: { ...damageRanking.me(player), r: ownStanding(player).mr }, tiers: PRIZES.split('|').map(lastOf) };
};

const ownStanding = (player: Player) => {
  const { r, p } = damageRanking.me(player);
  return { mr: p > 0 ? r : 0, td: p };
};

mailRankRewards(ID, activity_base, PRIZES, BOARD);

export const answers = serveActivity(
  ID,
  player => {
    damageRanking.reset(player);
    return {
      /** Settings: tries, their prices, the currency of the shop, and the generals with a bonus. */
      bt: {
        time: { k: FREE, v: FOR_SALE },
        spend: pairs(PRICES),
        clean: 28,
        hero: FAVOURED.join(';'),
        multiple: BONUS,
        show: '1;30203;30201;28;2',
        background: 'scene_arena_dusk_魔_jpg',
        rank: PRIZES,
      },
      /** Tries that are used (in two fields) and bought, and the line-up of the boss. */
      af: 0,
      ac: 0,
      ab: 0,
      bo: BOSS,
      get mr() {
        return ownStanding(player).mr;
      },
      get td() {
        return ownStanding(player).td;
      },
    };
  },
  {
    2221({ ab, actState }, _, player) {
      if (actState !== 1) return OVER;
      return sellTry(player, PRICES, ab, FOR_SALE) ? { ab: ab + 1 } : NOT_ENOUGH;
    },
    2222({ af, ab, actState }, { hids }, player) {
      if (actState !== 1) return OVER;
      if (af >= FREE + ab) return NOT_ENOUGH;
      const boss = { team: enemiesOf(BOSS), life: LIFE, bonusHeroes: FAVOURED, damageBonus: BONUS };
      const { fr, dealt } = strikeAt(player, hids, boss, { type: 18, name: BOSS_NAME });
      damageRanking.add(player, dealt);
      return { af: af + 1, fr, ob: grant(player, pairs(FIGHT_REWARD)), news: ownStanding(player) };
    },
  },
  () => ({ af: 0, ac: 0, ab: 0 }),
);

export const viewArgs = { 20169: `{ type: 0, key: ${BOSS}, pos: 1 }` };
