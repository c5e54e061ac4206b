import { App } from '../../core/App';
import type { KV } from '../../core/kv';
import type { Image, Label } from '../../engine';
import { attributes, ColorUtils } from '../../ui';
import { LEVEL_FIELDS, type Tool, type ToolRow, type UpgradeKind } from './HeroToolConfig';

const COUNTRIES = ['', 'com_font_wei_png', 'com_font_shu_png', 'com_font_wu_png', 'com_font_qun_png'];
const LEVEL_TEXT = { strengthen: 10412, practice: 10413 } as const;
/** Link to the place where the player gets more tools. */
export const GET_MORE_LINK = [10401, () => 4101] as const;

export function showTool({ iconImg, iconName, countryImg }: ToolParts, row: ToolRow): void {
  iconImg.source = row.icon;
  ColorUtils.setTextColorByQuality(iconName, row.name, row.quality || 1);
  countryImg.source = COUNTRIES[row.country] ?? '';
}

interface ToolParts {
  iconImg: Image;
  iconName: Label;
  countryImg: Image;
}

/** Formats a level like "强化等级 3/10". */
export const levelText = (kind: UpgradeKind, level: number | string) => App.tr2(10411, App.tr(LEVEL_TEXT[kind]), level);

/** Formats a tool's level and its highest one, like "3/10". */
export const levelWithLimit = (tool: Tool, kind: UpgradeKind, row: ToolRow): string =>
  `${tool[LEVEL_FIELDS[kind]]}/${row[kind]}`;

/** Shows one attribute in each label, and hides the labels that are left over. */
export function showAttributes(labels: readonly Label[], list: readonly KV[], text = 10411): void {
  const lines = attributes(list);
  for (const [index, label] of labels.entries()) {
    const line = lines[index];
    label.visible = Boolean(line);
    if (line) label.textFlow = App.tr2(text, line.name, line.text);
  }
}
