import { askUnlessOff, type Friend, friends } from '../../../common';
import { follow } from '../../../common/activity/follow';
import { closeOnceSpent } from '../../../common/items/spent';
import type { CommHeadItemRenderer } from '../../../common/items/widgets';
import { AvatarConfig } from '../../../common/players/AvatarConfig';
import { App } from '../../../core/App';
import { CommEvent } from '../../../core/CommEvent';
import { ui } from '../../../core/ui';
import type { Image, Label } from '../../../engine';
import { DateUtils, DialogView, ItemConfig, listIn, Row, withSkin } from '../../../ui';
import {
  colourAndName,
  type Gift,
  giftsRed,
  give,
  jigsaw,
  markWishesSeen,
  picture,
  questionSwitch,
  type Wish,
  wishesRed,
} from './activity';
import { TO_GIVE } from './JigsawMainView';

const PLAIN_FRAME = 'box_01_png';
const HEAD_SCALE = 0.72;

interface Parts {
  itemHead: CommHeadItemRenderer;
  iconBg: Image;
  lbLv: Label;
  lbName: Label;
}

function showFriend({ itemHead, iconBg, lbLv, lbName }: Parts, { h, hb, l, n }: Gift['h']): void {
  itemHead.data = { id: Number(h), scale: HEAD_SCALE };
  iconBg.source = AvatarConfig.frameOf(hb, PLAIN_FRAME);
  lbLv.text = String(l);
  lbName.text = n;
}

// ---- choice of a friend ---------------------------------------------------------------------------------------------

interface Choice {
  friend: Friend;
  mode: number;
  choose: () => void;
}

/** Dialog to choose a friend to whom to give a piece, or whom to ask for one. */
export class JigsawSelfView extends withSkin(DialogView, 'JigsawSelfSkin') {
  override open(mode: number, piece: number): void {
    super.open();
    this.dlg.title = App.tr(mode === TO_GIVE ? 20126 : 20127);
    this.lbNone.text = App.tr(20145);
    const list = listIn<Choice>(this.scope, this.list, { row: JigsawSelfItemRenderer });
    const choose = ({ id }: Friend) => (mode === TO_GIVE ? this.#give(id, piece) : this.#ask(id, piece));
    const draw = () => {
      const all = friends()?.list();
      this.grpNone.visible = all?.length === 0;
      list.refreshList((all ?? []).map(friend => ({ friend, mode, choose: () => choose(friend) })));
    };
    this.scope.on(friends()?.on ?? [], draw);
    this.scope.load(() => friends()?.load());
    draw();
    if (mode === TO_GIVE) closeOnceSpent(this, piece);
  }

  #give(friend: number, piece: number): void {
    give(piece, () => jigsaw.proxy.jigsawActiveGiveReq(friend, piece));
  }

  /** Asks a friend. If the friend was asked only recently, the player can choose another one. */
  #ask(friend: number, piece: number): void {
    this.scope.wait(jigsaw.proxy.jigsawAskReq(friend, piece), reply => reply && !reply.cd && this.closeSelf());
  }
}

export class JigsawSelfItemRenderer extends withSkin(Row<Choice>, 'JigsawSelfItemSkin') {
  override get recordId(): number {
    return this.data.friend.id;
  }

  protected override draw({ friend, mode, choose }: Choice): void {
    showFriend(this, { ...friend, l: friend.lv });
    this.btnGet.label = App.tr(mode === TO_GIVE ? 20128 : 20129);
    this.scope.tap(this.btnGet, choose);
  }
}

// ---- gifts and wishes of friends ------------------------------------------------------------------------------------

export class JigsawFriendView extends withSkin(DialogView, 'JigsawFriendSkin') {
  protected override readonly dialog = { title: 20112 };
  #showsWishes = false;

  override open(): void {
    super.open();
    this.#showsWishes = false;
    this.scope.tap(this.btn1, () => this.#choose(false));
    this.scope.tap(this.btn2, () => this.#choose(true));
    this.scope.tap(this.btnOk, () => (this.#showsWishes ? this.#ignoreAll() : this.#takeAll()));
    this.scope.on(CommEvent.DAOJU_GX, this.#draw, this);
    follow(this.scope, jigsaw, { draw: () => this.#draw() });
  }

  #choose(showsWishes: boolean): void {
    if (showsWishes === this.#showsWishes) return;
    this.#showsWishes = showsWishes;
    if (showsWishes) markWishesSeen();
    this.#draw();
    this.#list.scrollToTop();
  }

  get #list() {
    return this.#showsWishes
      ? listIn(this.scope, this.listGive, { row: JigsawGiveItemRenderer })
      : listIn(this.scope, this.listGet, { row: JigsawGetItemRenderer });
  }

  #draw(): void {
    const showsWishes = this.#showsWishes;
    // How many pieces the player may still give and receive today, and the gifts and wishes of friends.
    const { g, r, gr, rr } = jigsaw.data;
    const rows = showsWishes ? rr : gr;
    this.btn1.data = { name: App.tr(20113), selected: !showsWishes, red: giftsRed() };
    this.btn2.data = { name: App.tr(20114), selected: showsWishes, red: wishesRed() };
    this.listGet.visible = !showsWishes;
    this.listGive.visible = showsWishes;
    this.#list.refreshList(rows);
    this.grpNone.visible = !rows.length;
    this.lbNone.text = App.tr(showsWishes ? 20143 : 20146);
    this.lbNum.text = showsWishes ? App.tr(20123, g) : App.tr(20117, r);
    // `preservation` is how many hours a wish is kept.
    this.lbStr.text = showsWishes ? App.tr(20121, picture()?.preservation ?? '') : App.tr(20119);
    this.btnOk.label = App.tr(showsWishes ? 20122 : 20118);
    this.btnOk.setEnabled(rows.length > 0);
  }

  #takeAll(): void {
    const { gr, r } = jigsaw.data;
    if (gr.length && r > 0) void jigsaw.proxy.jigsawReceiveReq(0);
    else ui.toast(App.tr(20141));
  }

  #ignoreAll(): void {
    if (jigsaw.data.rr.length) void jigsaw.proxy.jigsawIgnoreReq(0);
    else ui.toast(App.tr(20143));
  }
}

export class JigsawGetItemRenderer extends withSkin(Row<Gift>, 'JigsawGetItemSkin') {
  protected override draw({ id, h, pid }: Gift): void {
    showFriend(this, h);
    this.lbGet.textFlow = App.tr2(20115, ...colourAndName(pid));
    this.btnGet.label = App.tr(20116);
    this.scope.tap(this.btnGet, () => {
      if (jigsaw.data.r > 0) void jigsaw.proxy.jigsawReceiveReq(id);
      else ui.toast(App.tr(20144));
    });
  }
}

export class JigsawGiveItemRenderer extends withSkin(Row<Wish>, 'JigsawGiveItemSkin') {
  protected override draw({ id, h, pid, time }: Wish): void {
    const { jigsawGiveReq, jigsawIgnoreReq } = jigsaw.proxy;
    showFriend(this, h);
    this.lbTime.text = DateUtils.formatByType(time);
    this.lbWish.textFlow = App.tr2(20120, ...colourAndName(pid), ItemConfig.getItemCount(pid));
    this.btnGet.label = App.tr(20128);
    this.scope.tap(this.btnGet, () => give(pid, () => jigsawGiveReq(id)));
    this.scope.tap(this.btnDelete, () =>
      askUnlessOff(questionSwitch('isShowDelete'), App.tr(20139), () => jigsawIgnoreReq(id)),
    );
  }
}
