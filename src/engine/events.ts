import { EngineEvent } from './dispatcher';

/** Names of the events that displays and controls send. */
export const UIEvent = {
  ADDED: 'addedToStage',
  REMOVED: 'removedFromStage',
  RESIZE: 'resize',
  CHANGE: 'change',
  CHANGE_START: 'changeStart',
  CHANGE_END: 'changeEnd',
  PROPERTY_CHANGE: 'propertyChange',
  CHILD_ADDED: 'childAdded',
  COMPLETE: 'complete',
  CLOSE: 'close',
  LINK: 'link',
  ITEM_TAP: 'itemTap',
  FOCUS_IN: 'focusIn',
  FOCUS_OUT: 'focusOut',
  CONFIRM: 'confirm',
} as const;

/** An event of a finger or the mouse, in stage and local pixels. It bubbles from the touched display to the stage. */
export class TouchEvent extends EngineEvent {
  static readonly BEGIN = 'touchBegin';
  static readonly MOVE = 'touchMove';
  static readonly END = 'touchEnd';
  static readonly TAP = 'touchTap';
  static readonly RELEASE_OUTSIDE = 'touchReleaseOutside';
  static readonly CANCEL = 'touchCancel';

  constructor(
    type: string,
    readonly touchId = 0,
    readonly stageX = NaN,
    readonly stageY = NaN,
  ) {
    super(type, undefined, true);
  }

  get localX(): number {
    return this.currentTarget.stageToLocal(this.stageX, this.stageY).x;
  }

  get localY(): number {
    return this.currentTarget.stageToLocal(this.stageX, this.stageY).y;
  }
}

export const TOUCH_TYPES: readonly string[] = [
  TouchEvent.BEGIN,
  TouchEvent.MOVE,
  TouchEvent.END,
  TouchEvent.TAP,
  TouchEvent.RELEASE_OUTSIDE,
  TouchEvent.CANCEL,
];
