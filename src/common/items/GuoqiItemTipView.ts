import { App } from '../../core/App';
import { type Cell, GameData, type RowOf, setting } from '../../core/GameData';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { exact } from '../../core/values';
import { Image, ItemRenderer, Rows } from '../../engine';
import { DialogView, standTreasure, withSkin } from '../../ui';
import { explain } from '../ask';

const STARS = 5;

/** Returns the value for a star from a list such as "0,11;1,12"; 0 if there is none. */
const ofStar = (list: Cell, star: number): number => GameUtils.str2kvmap(list, ';', ',')[star] ?? 0;

/** Returns the attributes of a treasure at a level and star. */
export function wareAttributes(id: number, level = 1, star = 0): KV[] {
  const { attrparm, starparm } = GameData.config['ware_base']![id]!;
  const factor = Number(attrparm) * (1 + ofStar(starparm, star));
  const values = GameUtils.str2kvmap(GameData.config['ware_level']?.[level]?.attribute);
  return Object.entries(values).map(([k, v]) => ({ k: Number(k), v: exact(v * factor) }));
}

/** Returns the attributes of a treasure with their values, and the combat power they give. */
export function wareWorth(id: number, level = 1, star = 0) {
  const { strength } = GameData.config['ware_base']![id]!;
  const attributes = wareAttributes(id, level, star).map(({ k, v }) => {
    const { name = '', index: powerPerPoint = 0 } = GameData.config['fight_attribute']?.[k] ?? {};
    return { name, value: v, score: v * Number(powerPerPoint) };
  });
  const score = attributes.reduce((sum, attribute) => sum + attribute.score, 0);
  const power = strength * (star + 1) + score / Number(setting('ware_init', 'strengthParm') || 1);
  return { attributes, power: Math.floor(exact(power)) };
}

class WareAttribute extends withSkin(ItemRenderer<{ name: string; value: number }>, 'WareAttributeSkin') {
  protected override dataChanged(): void {
    this.labName.text = this.data.name;
    this.labValue.text = `+${this.data.value}`;
  }
}

/** Details of a state treasure: its figure, its attributes, and its skill in battle. */
export class GuoqiItemTipView extends withSkin(DialogView, 'GuoqiItemTipSkin') {
  protected override readonly dialog = { shade: 'black' };
  #skills: (RowOf<'ware_skill'> | undefined)[] = [];
  #star = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.labLevelTitle.text = App.tr(9421);
    this.labAttributeTitle.text = App.tr(9422);
    this.labSkillTitle.text = App.tr(9423);
    this.attributes.renderer = WareAttribute;
  }

  override open(_source: string, id: number, level?: number, star = 0): void {
    super.open();
    const row = GameData.config['ware_base']?.[id];
    if (!row) {
      this.closeSelf();
      return;
    }
    const { attributes, power } = wareWorth(id, level, star);
    this.labName.text = row.name;
    this.labLevel.text = `${level ?? 1}/${setting('ware_init', 'lvMax')}`;
    this.labPower.text = String(power);
    this.attributes.rows = new Rows(attributes);
    this.#showStars(star);
    // Without a level, this is a preview of the type, with the skill that it has at first.
    this.#showSkill(row.skill, level ? star : 0);
    standTreasure(this.scope, this.gq, row.model);
    this.scope.tap(this.lookBtn, this.openTip, this);
  }

  #showStars(star: number): void {
    const source = star > 0 ? 'com_img_xingxing2_png' : 'com_img_xingxingd_png';
    this.stars.removeChildren();
    for (let place = 0; place < (star || STARS); place++) this.stars.addChild(new Image(source));
  }

  #showSkill(skills: Cell, star: number): void {
    this.#star = star;
    this.#skills = Array.from(
      { length: STARS + 1 },
      (_, star) => GameData.config['ware_skill']?.[ofStar(skills, star)],
    );
    const { name = '', desc = '', icon = '' } = this.#skills[star] ?? {};
    this.labSkill.text = name;
    this.labSkillDesc.text = desc;
    this.imgSkill.source = icon;
    this.labStep.text = App.tr(1144, star + 1);
  }

  /** Shows what the skill does at each star. */
  openTip(): void {
    const words = App.tr(9424, ...this.#skills.map(skill => skill?.desc ?? ''));
    explain(this.#skills[this.#star]?.name ?? '', words);
  }
}
