import type { Group } from '../../engine';
import { TabWindow } from '../../ui';

/** A window with tabs in a strip, whose group the skins call "listBtn". */
export abstract class StripWindow extends TabWindow {
  declare listBtn: Group;
  declare groups: Group;

  protected override get stripGroup(): Group {
    return this.listBtn;
  }

  override getContainer(): Group {
    return this.groups;
  }
}
