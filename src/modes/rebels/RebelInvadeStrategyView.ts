import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import type { TextRun } from '../../engine';
import { DialogView, listIn, Row, StringUtils, standFigure, tabGround, withSkin } from '../../ui';

interface Choice {
  id: number;
  name: string;
  isChosen: boolean;
  choose: () => void;
}

/** Button that selects a leader. */
export class RebelInvadeStrategyItemRenderer extends withSkin(Row<Choice>, 'RebelInvadeStrategyItemSkin') {
  protected draw({ name, isChosen, choose }: Choice): void {
    this.btn.label = name;
    this.btn.bgStr = tabGround(isChosen);
    this.scope.tap(this.btn, choose);
  }
}

const rich = (text = ''): TextRun[] => StringUtils.formatTextFlow(text);

/** How each leader fights, and how to beat him. */
export class RebelInvadeStrategyView extends withSkin(DialogView, 'RebelInvadeStrategySkin') {
  protected override readonly dialog = { shade: 'bg', closeButtons: ['tips'] };

  override open(type = 1): void {
    super.open();
    this.#show(type);
  }

  /** Shows a leader, or the first one if the tables do not describe him. */
  #show(type: number): void {
    const rows = Object.values(GameData.config['worldboss_strategy'] ?? {});
    const row = rows.find(({ id }) => id === type) ?? rows[0];
    if (!row) return;
    const layout = { row: RebelInvadeStrategyItemRenderer, across: true, gap: 10 };
    listIn<Choice>(this.scope, this.btnGrp, layout).refreshList(
      rows.map(({ id, name }) => ({ id, name, isChosen: id === row.id, choose: () => this.#show(id) })),
    );
    this.scShow.scrollV = 0;
    standFigure(this.scope, this.grpMold, row.skin);
    this.labNormal.textFlow = rich(row.attackname);
    this.labSkill1.textFlow = rich(row.skillname1);
    this.labSkill2.textFlow = rich(row.skillname2);
    this.labNormalDesc.textFlow = rich(row.attack);
    this.labSkill1Desc.textFlow = rich(row.skill1);
    this.labSkill2Desc.textFlow = rich(row.skill2);
    this.labVocation.textFlow = rich(row.desc.replaceAll(';', '\n'));
    this.labHelp.textFlow = rich(row.method);
    this.tips.text = App.tr(1304);
  }
}
