import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import { DEGREES_SYSTEM } from '../../core/systems';
import { HeroConfig, type HeroRow } from '../HeroConfig';
import { HeroConst } from '../HeroConst';
import { HeroUtils } from '../HeroUtils';
import type { HeroTab } from './heroTabs';

const AWAKENING_SYSTEM = 54;
const POTENTIAL_SYSTEM = 60;
const PRACTICE_SYSTEM = 61;

const hero = () => App.UserData.hero;
const canRaiseStar = (id: number): boolean => HeroUtils.checkStarCostEnough(id) && hero().getHeroStarRed(id);
const isNextStepAwakening = (star: number, { starmax }: HeroRow): boolean =>
  starmax >= HeroConfig.wakeStar && star === HeroConfig.wakeStar - 1;

/** Pages for a general's own growth. */
export const OWN_TABS: HeroTab[] = [
  { view: 30107, cls: 'HeroDetailsAttribtueView', text: 1512, red: id => hero().getHeroAttributeRed(id) },
  {
    view: 30172,
    cls: 'HeroDetailsDegreeView',
    text: 18607,
    system: DEGREES_SYSTEM,
    red: canRaiseStar,
    shown: (star, { starmax }) =>
      star >= HeroConfig.wakeStar && star < starmax && !GameData.config['open_base']?.[DEGREES_SYSTEM]?.hide,
  },
  {
    view: 30159,
    cls: 'HeroDetailsAwakeView',
    text: 15100,
    system: AWAKENING_SYSTEM,
    red: canRaiseStar,
    shown: isNextStepAwakening,
  },
  {
    view: 30104,
    cls: 'HeroDetailsStarView',
    text: 1522,
    red: canRaiseStar,
    shown: (star, row) => !isNextStepAwakening(star, row) && star < Math.min(row.starmax, HeroConfig.wakeStar),
  },
  {
    view: 30168,
    cls: 'HeroPotentialView',
    text: 17800,
    system: POTENTIAL_SYSTEM,
    red: id => hero().getPotentialRed(id) || hero().getPotentialPelletRed(id),
  },
  { view: 30171, cls: 'HeroTrainView', text: 17801, system: PRACTICE_SYSTEM, red: id => hero().getTrainRed(id) },

  { view: 30107, cls: 'HeroDetailsAttribtueView', text: 10901, mode: HeroConst.Illustrated, aloneInMode: true },

  ...[HeroConst.HeroStarPre, HeroConst.HeroDegree].flatMap((mode): HeroTab[] => [
    { view: 30155, cls: 'HeroDetailsStarPreView', text: 10902, mode },
    {
      view: 30173,
      cls: 'HeroDetailsDegreePreView',
      text: 18609,
      mode,
      system: DEGREES_SYSTEM,
      shown: (_, { starmax }) =>
        Boolean(hero().oa) && starmax >= HeroConfig.wakeStar && GameUtils.systemCanOpen(DEGREES_SYSTEM, false),
    },
  ]),
];
