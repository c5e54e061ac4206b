/*
 * Turns a general's trained potentials into two lists of text: the value of each potential, and
 * the attribute gains that follow from it. `open` reads the values once and subscribes to nothing,
 * so the lines stay as they were on opening.
 */
import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import type { Label } from '../../../engine';
import { DialogView, withSkin } from '../../../ui';
import { HeroConfig } from '../../HeroConfig';
import { attributeLine } from '../strength';
import { amountOf } from './HeroPotentialView';

/** Shows the attributes that a general's potentials add. */
export class HeroPotentialAttributeView extends withSkin(DialogView, 'HeroPotentialAttributeSkin') {
  protected override readonly dialog = { title: 17820 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTip.text = App.tr(17821);
    this.labPotentialTitle.text = App.tr(17822);
    this.labAttrTitle.text = App.tr(17823);
  }

  override open(id: number): void {
    super.open();
    const values = App.UserData.hero.get(id)?.ppv?.pv;
    const rows = Object.values(HeroConfig.hero_potential).map(row => ({ ...row, points: amountOf(values, row.id) }));
    fill(
      this.grpPotential.children as Label[],
      rows.map(({ name, points }) => App.tr2(17824, name, points)),
    );
    // Each pair in `change` is an attribute and its gain per point, so v = 3 with 20 points gives
    // a line for 60. An attribute that two potentials raise gets two lines, not a sum.
    fill(
      this.grpAttr.children as Label[],
      rows.flatMap(({ change, points }) => pairs(change).map(({ k, v }) => attributeLine(17844, k, v * points))),
    );
  }
}

/**
 * Labels beyond the last line are emptied, and lines beyond the last label are dropped.
 */
function fill(labels: readonly Label[], lines: Label['textFlow'][]): void {
  for (const [index, label] of labels.entries()) label.textFlow = lines[index] ?? [];
}
