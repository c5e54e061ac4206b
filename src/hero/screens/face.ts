import type { Scope } from '../../core/scope';
import type { Group, Image, Label } from '../../engine';
import { ColorUtils, ModelStatus, standFigure } from '../../ui';
import { HeroConfig, type HeroRow } from '../HeroConfig';
import { HeroUtils } from '../HeroUtils';

/** Parts that tell how far a general has risen. */
export interface StarParts {
  gStar: Group;
  gDegree: Group;
  labDegree: Label;
}

export interface FaceParts extends StarParts {
  labName: Label;
  imgCountry: Image;
}

const EVERYWHERE = 4;

export const isAwake = (star: number): boolean => star >= HeroConfig.wakeStar;

export const nameOf = (row: HeroRow, star: number): string => (isAwake(star) && row.wakename) || row.name;

/** Who belongs to no country counts among the warlords. */
export const countryIcon = ({ country }: HeroRow): string => HeroConfig.countryNewIcons[country || EVERYWHERE] ?? '';

/** The palace of his country. */
export const landOf = ({ country }: HeroRow): string => `wj_bj_guotu${country || EVERYWHERE}_png`;

/** Stars until the awakening, and from then on the degree. */
export function showStars({ gStar, gDegree, labDegree }: StarParts, star: number): void {
  const awake = isAwake(star);
  gStar.visible = gStar.includeInLayout = !awake;
  gDegree.visible = gDegree.includeInLayout = awake;
  if (awake) {
    const degree = star - HeroConfig.wakeStar;
    labDegree.visible = degree > 0;
    labDegree.text = String(degree);
  } else {
    const { starnum = 0, staricon = '' } = HeroConfig.hero_star[star] ?? {};
    HeroUtils.setImages(gStar, starnum, staricon);
  }
}

/** His name in the colour of his quality, his country and his stars. */
export function showFace(parts: FaceParts, row: HeroRow, star: number): void {
  parts.labName.text = nameOf(row, star);
  parts.labName.textColor = ColorUtils.getHexFlyColorByQuality(HeroConfig.getStarQuality(star));
  parts.imgCountry.source = countryIcon(row);
  showStars(parts, star);
}

/** He steps up, before the palace of his country. */
export function showFigure(scope: Scope, parts: { gMold: Group; imgGround: Image }, row: HeroRow, star: number): void {
  parts.imgGround.source = landOf(row);
  standFigure(scope, parts.gMold, row.stand || row.skinid, {
    status: ModelStatus.ENTRANCE,
    scale: HeroConfig.modelSize,
    light: isAwake(star) ? row.awakelight : '',
  });
}
