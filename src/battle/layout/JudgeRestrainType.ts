import { App } from '../../core/App';
import { HeroConfig } from '../../hero/HeroConfig';
import { attributes } from '../../ui/attributes';
import { ItemConfig } from '../../ui/items/ItemConfig';
import { BattleConfig } from '../BattleConfig';
import type { EnemyUnit } from '../BattleEvent';
import type { LineUp } from '../lineUp';

/** A bonus for a line-up with at least `number` generals from each of `type` countries. */
export interface Formation {
  id: number;
  name: string;
  icon: string;
  desc: string;
  type: number;
  number: number;
  /** Priority. If a line-up matches several formations, the highest one applies. */
  prior: number;
  /** "attribute:value;…", with up to three attributes. A semicolon may follow the last one. */
  attribute: string;
}

const hero = (id: number) => App.UserData.hero.get(id);

/** Counts the generals of each country. Generals without a country do not count. */
function countByCountry(countries: (number | undefined)[]): Map<number, number> {
  const counts = new Map<number, number>();
  for (const country of countries) if (country) counts.set(country, (counts.get(country) ?? 0) + 1);
  return counts;
}

/** Finds the formation bonus of a line-up, which depends on the countries of its generals. */
export class JudgeRestrainType {
  /** Returns the formation of the player's generals, by their ids. */
  static restrainType(lineUp: LineUp | readonly number[]): Formation | undefined {
    return JudgeRestrainType.#best(Object.values(lineUp).map(id => HeroConfig.hero_base[hero(id)?.tid ?? 0]?.country));
  }

  /** Returns the formation of generals that are given by type. */
  static restrainTypeKlotski(lineUp: LineUp | readonly number[]): Formation | undefined {
    return JudgeRestrainType.#best(Object.values(lineUp).map(id => ItemConfig.getItemData(id)?.country));
  }

  static EnemyRestrain(units: Record<number, EnemyUnit>): Formation | undefined {
    return JudgeRestrainType.#best(
      Object.values(units).map(({ c, tid }) => c || BattleConfig.getHeroData(tid)?.country),
    );
  }

  static #best(countries: (number | undefined)[]): Formation | undefined {
    const counts = countByCountry(countries);
    return (Object.values(BattleConfig.fight_array) as Formation[])
      .filter(({ type, number }) => JudgeRestrainType.isFuhe(Number(type), Number(number), counts))
      .reduce<Formation | undefined>(
        (best, row) => (best && Number(best.prior) >= Number(row.prior) ? best : row),
        undefined,
      );
  }

  /** Whether at least `type` countries have `number` generals or more. */
  static isFuhe(type: number, number: number, counts: ReadonlyMap<number, number>): boolean {
    return [...counts.values()].filter(count => count >= number).length >= type;
  }
}

const SHORT_LENGTH = 2;
const THIRD_NAME = 2;

/** Returns the attributes of a formation as name and value. The first two names are shortened to fit in one line. */
export function bonusOf(formation: Formation | undefined, fullNames = false): [name: string, value: string][] {
  return attributes(formation?.attribute, { percentLength: 0 })
    .filter(({ id }) => id)
    .slice(0, 3)
    .map(({ name, text }, index) => [fullNames || index === THIRD_NAME ? name : name.slice(0, SHORT_LENGTH), text]);
}
