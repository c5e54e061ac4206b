import { App } from '../../core/App';
import { HorizontalLayout, type ItemTap, type RendererClass, Rows, UIEvent, VerticalLayout } from '../../engine';
import { DialogView, withSkin } from '../../ui';
import { showFoundItems, tomb } from './mode';
import { type Goods, TombConst } from './rules';
import { setUpBox, setUpConversation, setUpHandGame, setUpMerchant, setUpQuiz } from './squares';

interface Kind {
  state: string;
  title: number;
  /** Binds the buttons and the list, and returns the function that draws the window. */
  begin: (view: TombEventPopView, goods: Goods, isCalled: boolean) => () => void;
}

const KINDS: Record<number, Kind> = {
  [TombConst.eBox]: { state: 'Box', title: 6062, begin: setUpBox },
  [TombConst.eEvent]: { state: 'Event', title: 6036, begin: setUpConversation },
  [TombConst.eAnswer]: { state: 'Answer', title: 6049, begin: setUpQuiz },
  [TombConst.eFingerGuess]: { state: 'FingerGuess', title: 6043, begin: setUpHandGame },
  [TombConst.eShop]: { state: 'Shop', title: 6035, begin: setUpMerchant },
};
/** Title for a merchant whom the player has called. */
const CALLED = 6706;

/** Event on a square of the tomb, with a layout for each type. */
export class TombEventPopView extends withSkin(DialogView, 'TombEventPopSkin', 'release_tomb2') {
  /** Number of the square; 0 for merchants. */
  place = 0;
  /** Whether a request is pending, or its result is being shown. */
  #busy = false;

  override open(place: number, kind: number, goods: Goods = {}, isCalled = false): void {
    super.open();
    const { state, title, begin } = KINDS[kind]!;
    this.place = place;
    this.#busy = false;
    this.currentState = state;
    // `btn1` is also a hand of the finger-guessing game, which turns the chosen hand grey.
    this.btn1.setBgGray(false);
    // All types share the list. An answer chosen in a quiz must not become the stake of a game.
    this.list.selectedIndex = -1;
    this.frame!.title = App.tr(isCalled ? CALLED : title);
    // The gained items appear when the window closes.
    this.scope.onEnd(showFoundItems);
    const draw = begin(this, goods, isCalled);
    tomb.follow(this.scope, () => {
      if (this.#busy) return;
      // Another message has emptied the square, or the stage has changed.
      if (place && !tomb.data.evs[place]) this.closeSelf();
      else draw();
    });
  }

  /** Row of the square in the table of its type. */
  get row(): number {
    return tomb.data.evs[this.place]!.v;
  }

  /**
   * Sends a request, and shows its result for `ms`. Then the window closes, or continues with the next step. A refusal
   * changes nothing.
   */
  act<T>(ask: () => Promise<T | undefined>, show: (reply: T) => void, ms: number, isOver: () => boolean = () => true) {
    if (this.#busy) return;
    this.#busy = true;
    this.scope.wait(ask(), reply => {
      if (!reply) {
        this.#busy = false;
        return;
      }
      show(reply);
      this.scope.after(ms, () => {
        this.#busy = false;
        if (isOver()) this.closeSelf();
        else App.EventMgr.event(tomb.changed);
      });
    });
  }

  /** Fills the list. Its rows are below each other, or side by side if `isAcross` is set. */
  fill(rows: object[], renderer: RendererClass, { gap, isAcross = false }: { gap: number; isAcross?: boolean }): void {
    const layout = isAcross ? new HorizontalLayout() : new VerticalLayout();
    this.list.layout = Object.assign(layout, { gap });
    this.list.renderer = renderer;
    this.list.rows = new Rows(rows);
  }

  onItemTap<T>(tapped: (item: T, index: number) => void): void {
    this.scope.listen(this.list, UIEvent.ITEM_TAP, ({ data }) => {
      const { item, index } = data as ItemTap<T>;
      tapped(item, index);
    });
  }
}
