import { App } from '../../core/App';
import { HorizontalLayout, type ItemTap, type RendererClass, Rows, UIEvent, VerticalLayout } from '../../engine';
import { DialogView, withSkin } from '../../ui';
import { showFinds, tomb } from './mode';
import { type Goods, TombConst } from './rules';
import { meetBox, meetHands, meetMerchant, meetQuiz, meetSomebody } from './squares';

interface Kind {
  state: string;
  title: number;
  /** Binds what can be tapped, and answers how it is drawn. */
  begin: (view: TombEventPopView, goods: Goods) => () => void;
}

const KINDS: Record<number, Kind> = {
  [TombConst.eBox]: { state: 'Box', title: 6062, begin: meetBox },
  [TombConst.eEvent]: { state: 'Event', title: 6036, begin: meetSomebody },
  [TombConst.eAnswer]: { state: 'Answer', title: 6049, begin: meetQuiz },
  [TombConst.eFingerGuess]: { state: 'FingerGuess', title: 6043, begin: meetHands },
  [TombConst.eShop]: { state: 'Shop', title: 6035, begin: meetMerchant },
};
const CALLED = { title: 6706, words: 6707 };

/** What a square of the tomb holds, each kind in its own way. */
export class TombEventPopView extends withSkin(DialogView, 'TombEventPopSkin', 'release_tomb2') {
  place = 0;
  /** Something is under way, or its outcome is being shown. */
  #busy = false;

  override open(place: number, kind: number, goods: Goods = {}, isCalled = false): void {
    super.open();
    const { state, title, begin } = KINDS[kind]!;
    this.place = place;
    this.#busy = false;
    this.currentState = state;
    // Boxes are opened by the button of the first hand, which is grey once that was played.
    this.btn1.setBgGray(false);
    this.frame!.title = App.tr(isCalled ? CALLED.title : title);
    this.scope.add(showFinds);
    const draw = begin(this, goods);
    if (isCalled) this.labTips.text = App.tr(CALLED.words);
    tomb.follow(this.scope, () => {
      if (this.#busy) return;
      // Somebody else's word has emptied the square, or the stage has changed.
      if (place && !tomb.data.evs[place]) this.closeSelf();
      else draw();
    });
  }

  /** The square's row in the table of its kind. */
  get row(): number {
    return tomb.data.evs[this.place]!.v;
  }

  /**
   * Asks the server, and shows what comes of it for so long, before it is over or the next one begins. A refusal leaves
   * everything as it was.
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

  /** Fills the list, one below the other or side by side. */
  fill(rows: object[], renderer: RendererClass, gap: number, isAcross = false): void {
    const layout = isAcross ? new HorizontalLayout() : new VerticalLayout();
    this.list.layout = Object.assign(layout, { gap });
    this.list.renderer = renderer;
    this.list.rows = new Rows(rows);
  }

  hear<T>(tapped: (item: T, index: number) => void): void {
    this.scope.listen(this.list, UIEvent.ITEM_TAP, ({ data }) => {
      const { item, index } = data as ItemTap<T>;
      tapped(item, index);
    });
  }
}
