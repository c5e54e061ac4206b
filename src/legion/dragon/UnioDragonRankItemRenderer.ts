import { App } from '../../core/App';
import { Row, showPlace, withSkin } from '../../ui';
import type { DamageRank } from './types';

const TEN_THOUSAND = 10_000;

/** Formats damage above 10 000 in units of ten thousand. */
export const damageText = (damage: number): string =>
  damage > TEN_THOUSAND ? `${Math.floor(damage / TEN_THOUSAND)}w` : String(damage);

/** A member with his damage to a boss. */
export class UnioDragonRankItemRenderer extends withSkin(Row<DamageRank & { i: number }>, 'UnioDragonRankItemSkin') {
  protected draw({ i, id, n, lv, d: damage }: DamageRank & { i: number }): void {
    showPlace(i, this.rankLb, this.rankImg);
    this.bgImg.visible = i % 2 === 0;
    this.nameLb.text = n;
    this.levelLb.text = String(lv);
    this.damageLb.text = damageText(damage);
    this.maskImg.visible = id === App.UserData.avatar.id;
  }
}
