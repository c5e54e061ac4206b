import { App } from '../../../core/App';
import { pairs } from '../../../core/kv';
import { ui } from '../../../core/ui';
import { type Group, Label } from '../../../engine';
import { DialogView, StringUtils, withSkin } from '../../../ui';
import type { Hero } from '../../Hero';
import { HeroConfig } from '../../HeroConfig';

type ShownHero = Pick<Hero, 'tid' | 'sg' | 'sr'>;

const LINE = { width: 281, size: 22, lineSpacing: 6, textColor: 0xffffff };

/** Compares a general's talents before and after the awakening. */
export class HeroDetailsAwakeTalentPopView extends withSkin(DialogView, 'HeroDetailsAwakeTalentPopSkin') {
  protected override readonly dialog = { shade: 'bg' };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labTip.text = App.tr(15110);
    this.labOldTalent.text = App.tr(15104);
    this.labNewTalent.text = App.tr(15105);
    for (const title of [this.labOldRank, this.labNewRank]) title.textFlow = App.tr2(15106);
    for (const title of [this.labOldStar, this.labNewStar]) title.textFlow = App.tr2(15107);
  }

  override open({ tid, sg, sr }: ShownHero): void {
    super.open();
    const row = HeroConfig.hero_base[tid];
    // Only the talents of ranks have to be sorted (`byNeed`).
    fill(this.grpOldRank, 15108, row?.ranktalent, sg, true);
    fill(this.grpOldStar, 15109, row?.startalent, sr);
    fill(this.grpNewRank, 15108, row?.awakenrank, sg, true, 'desc3');
    fill(this.grpNewStar, 15109, row?.awakenstar, sr, false, 'desc3');
  }

  override close(): void {
    super.close();
    // The tutorial may continue after this popup.
    ui.notifyPopupClosed();
  }
}

/** Adds a line for each talent. Unlocked ones are described by `unlockedColumn` of the table, or else by `desc2`. */
function fill(
  group: Group,
  text: number,
  list: string | undefined,
  reached: number,
  byNeed = false,
  unlockedColumn?: 'desc3',
): void {
  const talents = pairs(list);
  if (byNeed) talents.sort((a, b) => a.k - b.k);
  group.removeChildren();
  for (const { k, v } of talents) {
    const talent = HeroConfig.hero_talent[v];
    const words = k > reached ? talent?.desc : (unlockedColumn && talent?.[unlockedColumn]) || talent?.desc2;
    const label = Object.assign(new Label(), LINE);
    label.textFlow = App.tr2(text, StringUtils.NumberToChinese(k), words);
    group.addChild(label);
  }
}
