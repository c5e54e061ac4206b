import type { CommHeadItemRenderer } from '../common/items/widgets';
import type { Image } from '../engine';
import { AvatarConfig } from '../player/AvatarConfig';

interface Parts {
  headItem: CommHeadItemRenderer;
  iconBg: Image;
  iconTitle: Image;
}

/** What another player wears: head, frame and title by their ids. */
export interface Worn {
  h?: number | string;
  hb?: number;
  tl?: number;
}

/** Shows another player as he wants to be seen. */
export function showFace({ headItem, iconBg, iconTitle }: Parts, { h, hb, tl }: Worn, plainFrame?: string): void {
  const title = AvatarConfig.title[tl ?? 0]?.icon;
  headItem.data = { id: Number(h), scale: 0.72 };
  iconBg.source = AvatarConfig.frameOf(hb, plainFrame);
  iconTitle.source = title ?? '';
  iconTitle.visible = iconTitle.includeInLayout = Boolean(title);
}
