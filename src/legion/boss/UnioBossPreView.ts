import { App } from '../../core/App';
import { EXPEDITION_HALL } from '../../core/views/screens';
import { DialogView, listIn, Row, TWO_UNITS, withSkin } from '../../ui';
import { showSkills } from './skills';
import { Rest, UnioBossSkillType } from './types';
import { UnioBossConfig } from './UnioBossConfig';
import { UnioBossEvent } from './UnioBossEvent';
import type { UnioBossModel } from './UnioBossModel';

const boss = (): UnioBossModel => App.UserData.unioBoss;

interface Portrait {
  id: number;
  isChosen: boolean;
  choose: (id: number) => void;
}

/** A future boss. */
export class UnioBossHeadItemRenderer extends withSkin(Row<Portrait>, 'UnioBossHeadItemRendererSkin') {
  protected draw({ id, isChosen, choose }: Portrait): void {
    const { icon = '', name = '' } = UnioBossConfig.getGeneralData(id) ?? {};
    this.imgHead.source = icon;
    this.labelName.text = name;
    this.imgChosen.visible = isChosen;
    this.scope.tap(this, () => choose(id));
  }
}

/** Previews the next bosses: their arrival and skills. */
export class UnioBossPreView extends withSkin(DialogView, 'UnioBossPreViewSkin') {
  protected override readonly dialog = { title: 7821 };
  /** Id of the selected boss. */
  bossId?: number;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labelTitle0.text = App.tr(7800);
    this.labelTitle1.text = App.tr(7801);
    this.labelTip1.text = App.tr(7831);
  }

  override open(): void {
    super.open();
    this.scope.on(UnioBossEvent.LEGION_BOSS_PUSH, () => this.#show(this.bossId));
    this.#show(undefined);
  }

  /** Returns to the hall if there is no boss: then the hall has opened this view instead of the boss's window. */
  override closeSelf(): void {
    if (boss().rest !== Rest.UP) App.ViewMgr.open(EXPEDITION_HALL);
    super.closeSelf();
  }

  /** Shows a boss, or the next one if the chosen one is no longer announced. */
  #show(chosen: number | undefined): void {
    const { coming } = boss();
    const id = coming.find(each => each === chosen) ?? coming[0];
    this.bossId = id;
    this.content.visible = id !== undefined;
    this.nobody.visible = id === undefined;
    const choose = (each: number) => this.#show(each);
    const list = listIn<Portrait>(this.scope, this.listBoss, { row: UnioBossHeadItemRenderer, across: true, gap: 14 });
    list.refreshList(coming.map(each => ({ id: each, isChosen: each === id, choose })));
    if (id === undefined) return;
    showSkills(this.scope, this.listSkill, UnioBossConfig.ownSkills(id), UnioBossSkillType.CORE);
    showSkills(this.scope, this.listSkillLevel, UnioBossConfig.getSkillLevel(id), UnioBossSkillType.DIFFCULT);
    const arrival = boss().getBcd(UnioBossConfig.legionboss_base[id]!.type)!;
    this.scope.countdown(this.labelTip0, arrival, { form: TWO_UNITS, text: 7830 });
  }
}
