import { BattleConfig } from '../../battle/BattleConfig';
import { bonusOf, type Formation } from '../../battle/layout/JudgeRestrainType';
import { App } from '../../core/App';
import { ItemRenderer, Label } from '../../engine';
import { type DialogRules, DialogView, listIn, withSkin } from '../../ui';

interface FormationRow {
  /** The formation itself, not a list. */
  array: Formation;
  isActive: boolean;
}

/** Splits a requirement into five parts, so that the numbers of countries and generals can have their own style. */
export function requirement({ desc, type, number }: Pick<Formation, 'desc' | 'type' | 'number'>): string[] {
  const [countries, generals] = [`${type}个`, `${number}名`];
  const cut = (text: string, at: string): string[] => {
    const [before = '', after = ''] = text.split(at);
    return text.includes(at) ? [before, at, after] : [text, '', ''];
  };
  if (!desc.includes(countries)) return [...cut(desc, generals), '', ''];
  const [before = '', , after = ''] = cut(desc, countries);
  return [before, countries, ...cut(after, generals)];
}

/** A formation: its requirement, and its bonuses. */
export class RestrainListItemRenderer extends withSkin(ItemRenderer<FormationRow>, 'RestrainListItemRendererSkin') {
  protected override dataChanged(): void {
    const { array, isActive } = this.data;
    this.imgActive.visible = isActive;
    this.imgIcon.source = array.icon;
    this.labName.textFlow = App.tr2(11006, array.name);
    this.labRequire.textFlow = App.tr2(11008, ...requirement(array));
    this.grpAttrs.removeChildren();
    for (const bonus of bonusOf(array)) {
      const label = this.grpAttrs.addChild(Object.assign(new Label(), { size: 22, textColor: 0x3f8000 }));
      label.textFlow = App.tr2(11007, ...bonus);
    }
  }
}

/** Lists all formation bonuses, and marks the active one. */
export class RestrainListView extends withSkin(DialogView, 'RestrainListSkin') {
  protected override readonly dialog: DialogRules = { title: 11005 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labDesc.text = App.tr(11009);
  }

  override open(active?: number): void {
    super.open();
    const list = listIn<FormationRow>(this.scope, this.itemGroup, { row: RestrainListItemRenderer, gap: 10 });
    const formations = Object.values(BattleConfig.fight_array) as Formation[];
    list.refreshList(formations.map(array => ({ array, isActive: array.id === active })));
  }
}
