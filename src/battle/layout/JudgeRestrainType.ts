import { App } from '../../core/App';
import { HeroConfig } from '../../hero/HeroConfig';
import { attributes } from '../../ui/attributes';
import { ItemConfig } from '../../ui/items/ItemConfig';
import { BattleConfig } from '../BattleConfig';
import type { EnemyUnit } from '../BattleEvent';
import type { LineUp } from '../lineUp';

/** What a line-up earns that has so many generals of each of so many countries. */
export interface Formation {
  id: number;
  name: string;
  icon: string;
  desc: string;
  type: number;
  number: number;
  /** Of those that a line-up meets, the highest counts. */
  prior: number;
  /** "attribute:value;…", three at most. */
  attribute: string;
}

const hero = (id: number) => App.UserData.hero.get(id);

/** How many there are of each country; who has none does not count. */
function countriesOf(countries: (number | undefined)[]): Map<number, number> {
  const counts = new Map<number, number>();
  for (const country of countries) if (country) counts.set(country, (counts.get(country) ?? 0) + 1);
  return counts;
}

/** The bonus that the countries of a line-up bring it. */
export class JudgeRestrainType {
  /** Of the player's own generals. */
  static restrainType(lineUp: LineUp | readonly number[]): Formation | undefined {
    return JudgeRestrainType.#best(Object.values(lineUp).map(id => HeroConfig.hero_base[hero(id)?.tid ?? 0]?.country));
  }

  /** Of kinds of generals. */
  static restrainTypeKlotski(lineUp: LineUp | readonly number[]): Formation | undefined {
    return JudgeRestrainType.#best(Object.values(lineUp).map(id => ItemConfig.getItemData(id)?.country));
  }

  static EnemyRestrain(units: Record<number, EnemyUnit>): Formation | undefined {
    return JudgeRestrainType.#best(
      Object.values(units).map(({ c, tid }) => c || BattleConfig.getHeroData(tid)?.country),
    );
  }

  static #best(countries: (number | undefined)[]): Formation | undefined {
    const counts = countriesOf(countries);
    return (Object.values(BattleConfig.fight_array) as Formation[])
      .filter(({ type, number }) => JudgeRestrainType.isFuhe(Number(type), Number(number), counts))
      .reduce<Formation | undefined>(
        (best, row) => (best && Number(best.prior) >= Number(row.prior) ? best : row),
        undefined,
      );
  }

  /** Whether so many countries have so many generals each. */
  static isFuhe(type: number, number: number, counts: ReadonlyMap<number, number>): boolean {
    return [...counts.values()].filter(count => count >= number).length >= type;
  }
}

const SHORT = 2;
const LONG = 2;

/** What a formation gives, as name and value. Two short names fit beside each other, the third has a line of its own. */
export function bonusOf(formation: Formation | undefined, whole = false): [name: string, value: string][] {
  return attributes(formation?.attribute, { percentLength: 0 })
    .slice(0, 3)
    .map(({ name, text }, index) => [whole || index === LONG ? name : name.slice(0, SHORT), text]);
}
