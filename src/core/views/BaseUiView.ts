import { Component, type Group } from '../../engine';
import { App } from '../App';
import { Scope } from '../scope';
import { LayerManager } from './LayerManager';
import type { ViewDesc } from './ViewMgr';

/** Base of every screen, bar and popup. */
export class BaseUiView extends Component {
  /** All that the view binds while it is open; emptied when it closes. */
  readonly scope = new Scope();
  viewDesc!: ViewDesc;
  private resGp = '';
  private recorded = false;

  constructor() {
    super();
    this.percentWidth = 100;
    this.percentHeight = 100;
  }

  topView(): void {
    this.parent?.addChild(this);
    App.ViewMgr.arranged();
  }

  /** The group that holds this view's sub views. */
  getContainer(): Group | undefined {
    return undefined;
  }

  /** Names a group of resources that lives as long as the view does. */
  setResGp(name: string): void {
    this.resGp = this.resGp ? `${this.resGp},${name}` : name;
  }

  get #groups(): string[] {
    return this.resGp.split(',').filter(Boolean);
  }

  addToParent(): void {
    const { layer, parentKey } = this.viewDesc;
    const container = layer ? LayerManager.getLayer(layer) : App.ViewMgr.getOpenView(parentKey)?.getContainer();
    if (!container) console.error('container undefined!', this.viewDesc);
    else if (this.parent !== container) container.addChild(this);
  }

  open(..._args: any[]): void {
    this.scope.clear();
    if (this.recorded) return;
    this.recorded = true;
    for (const group of this.#groups) App.ResourceUtils.recordGroup(group);
  }

  /** Asked for once more while it is open. Most views have nothing to add to what they show. */
  openAgain(..._args: any[]): void {}

  close(..._args: any[]): void {}

  closeSelf(): void {
    App.ViewMgr.closeView(this);
  }

  setVisible(visible: boolean): void {
    if (this.visible === visible) return;
    this.visible = visible;
    App.ViewMgr.arranged();
  }

  setDesc(desc: ViewDesc): void {
    this.viewDesc = desc;
  }

  getDesc(): ViewDesc {
    return this.viewDesc;
  }

  hasShade(): boolean {
    return false;
  }

  setShadeVisible(_visible: boolean): void {}

  destroy(): void {
    if (this.recorded) for (const group of this.#groups) App.ResourceUtils.destroyGroup(group);
    this.recorded = false;
  }
}
