import { ask, closeQuestion } from '../../common';
import { follow } from '../../common/activity/follow';
import { App } from '../../core/App';
import { GameData, type RowOf, setting } from '../../core/GameData';
import { ui } from '../../core/ui';
import type { Point } from '../../engine';
import { DialogView, ItemConfig, showItems, withSkin } from '../../ui';
import { CellBoard } from '../shared/board/Board';
import { type TileCell, tileOf } from '../shared/board/Tile';
import { type Marker, SurvivalCeilAward, SurvivalCeilIcon } from './markers';
import {
  BaZhanTuEvent,
  BOARD,
  boxesIn,
  GUARDS,
  type Guard,
  guardsIn,
  hasEnded,
  isCleared,
  isExitOpen,
  LIGHT,
  LIGHT_MS,
  maze,
  nextSpecialReward,
  ROOMS,
  type Room,
  roomOf,
  roomRows,
} from './mode';

const SIDE = 8;
const CELL_SIZE = { width: 80, height: 80 };
const Tile = tileOf('spring');
/** Item type of generals. */
const HERO = 2;
/** Returns the part name of a cell (`ceil` means "cell"); `cellOf` returns the server's name of a part. */
const partName = (cell: string): string => `ceil${cell}`;
const cellOf = (name: string): string => name.replace('ceil', '');

const EXIT_PICTURE = 'bgt_img_chukou_png';
const [EXIT_LIGHT, LEADER_LIGHT, HERO_LIGHT] = ['8gt_mc_csm_gj', '8gt_mc_csm_gjboss', 'com_mc_pzkzs05'];
/** Pictures above the room that say what to do there. */
const ROOM_STATES = {
  search: 'com_font_bgtu2_png',
  exit: 'com_font_bgtu3_png',
  last: 'com_font_bgtu4_png',
  over: 'com_font_bgtu5_png',
};

/** Interval of steps, as a multiple of the duration of one step. */
const STEP_INTERVAL = 1.5;
/** How long after a step a new destination is requested, if the player has tapped on the way. */
const NEW_PATH_DELAY_MS = 500;

/** A room of the maze. The server finds the player's path; this view handles what is at its end. */
export class BaZhenTuMapView extends withSkin(DialogView, 'SurvivalMapSkin', 'release_bazhentu') {
  override readonly onDisconnect = 'closes';
  protected override readonly dialog = { help: { part: 'tipBtn', title: 10227, text: 10228 } };
  /** Guards and boxes by the part names of their cells. The tutorial points at them. */
  monstersCeil: Record<string, SurvivalCeilAward> = {};
  awardsCeil: Record<string, SurvivalCeilAward> = {};

  #cells!: CellBoard<TileCell>;
  #markers!: CellBoard<Marker>;
  #avatar!: SurvivalCeilIcon;
  /** Remaining steps, and the cell to which they lead. */
  #path: string[] = [];
  #target = '';
  #isStepping = false;
  /** Timer of the next step or request. A new tap cancels it. */
  readonly #timer = this.scope.child();
  /** Last cell that was tapped. Another tap on it is ignored until the first one has had an effect. */
  #lastClick = '';
  /** Cell that the player has requested last. */
  #destination = '';
  /** Whether a path is being requested. Its reply is followed by a request for a new destination. */
  #isRequesting = false;
  /** Previous position of the player. */
  #previousCell = '';
  /** Whether the question at the exit is open. */
  #isAsking = false;

  override open(): void {
    super.open();
    this.#stop();
    this.tittle.text = App.tr(10201);
    this.tips.textFlow = App.tr2(10200);
    showItems(this.scope, this.list, roomRows().at(-1)?.show ?? '', { scale: 0.8 });
    this.scope.tap(this.rankBtn, () => App.ViewMgr.open(BOARD));
    this.scope.tap(this.tips, () => App.ViewMgr.open(ROOMS));
    // The effect covers the icon, so taps on the effect are passed to the icon.
    this.scope.tap(this.effGp, () => this.icon.comp?.onTap());
    this.#cells = new CellBoard<TileCell>(this.scope, this.ceilGp, {
      cell: Tile,
      size: CELL_SIZE,
      tapped: ({ name, ground }) => ground !== 'wall' && this.#tapCell(name),
    });
    this.#markers = new CellBoard<Marker>(this.scope, this.mpGp, {
      cell: SurvivalCeilAward,
      size: CELL_SIZE,
      tapped: ({ name }) => this.#go(name),
    });
    this.#avatar = this.avatarGp.addChild(new SurvivalCeilIcon());
    this.scope.onEnd(() => this.#avatar.removeFromParent());
    this.scope.onEnd(() => this.#closeQuestion());
    this.scope.on(BaZhanTuEvent.EIGHT_ARRAY_TRANSFER, this.#playTransfer, this);
    follow(this.scope, maze, { time: [this.lefttime, 10204, 10205], draw: () => this.#draw() });
    this.scope.load(() => void maze.proxy.enter());
  }

  // ---- drawing ----------------------------------------------------------------------------------------------------

  get #room(): Room | undefined {
    return roomOf(maze.data.f);
  }

  #draw(): void {
    const { mr } = maze.data;
    if (hasEnded() || !maze.model.cachemp) this.#closeQuestion();
    this.myRank.textFlow = mr > 0 ? App.tr2(10202, mr) : App.tr2(10203);
    const room = this.#room;
    this.roomlb.text = room?.name ?? '';
    this.tipImg.visible = this.tipGp.visible = Boolean(room);
    if (!room) return;
    this.tipImg.source = this.#stateOf(room);
    this.#cells.show(tilesOf(room));
    this.#drawMarkers(room);
    this.#drawSpecialReward(room);
    // `cachemp` is the position that was shown last. Without one, the server's position counts.
    if (!maze.model.cachemp) this.#placeFromServer();
    else if (!this.#avatar.pos) this.#place();
  }

  #stateOf(room: Room): string {
    if (hasEnded()) return ROOM_STATES.over;
    if (room.nextid === -1) return ROOM_STATES.last;
    return isExitOpen(room) ? ROOM_STATES.exit : ROOM_STATES.search;
  }

  /** Places the player where the server says, and drops the current path. */
  #placeFromServer(): void {
    this.#stop();
    this.#previousCell = this.#avatar.pos;
    maze.model.cachemp = partName(maze.data.mp);
    this.#place();
  }

  #place(): void {
    const cell = this.#cells.cell(maze.model.cachemp);
    this.#avatar.visible = Boolean(cell);
    if (cell) this.#avatar.stand(cell);
  }

  #drawMarkers(room: Room): void {
    const guards = [...guardsIn(room)].filter(([cell]) => !isCleared(cell));
    const boxes = [...boxesIn(room)].filter(([cell]) => !isCleared(cell));
    this.#markers.show([
      ...guards.map(([cell, guard]) => this.#marker(cell, markOf(guard))),
      ...boxes.map(([cell, { icon, reward }]) => this.#marker(cell, { icon, reward })),
      ...(isExitOpen(room) ? [this.#marker(room.leavepos, { icon: EXIT_PICTURE, light: EXIT_LIGHT })] : []),
    ]);
    const viewsOf = (cells: [string, unknown][]) =>
      Object.fromEntries(
        cells.map(([cell]) => [partName(cell), this.#markers.find<SurvivalCeilAward>(partName(cell))!]),
      );
    this.monstersCeil = viewsOf(guards);
    this.awardsCeil = viewsOf(boxes);
    App.EventMgr.event(BaZhanTuEvent.UPDATE_MONSTER);
  }

  #marker(cell: string, look: Omit<Marker, 'name' | 'x' | 'y'>): Marker {
    const { name, x, y } = this.#cells.cell(partName(cell))!;
    return { name, x, y, ...look };
  }

  /** Shows the next special reward, and how many rooms are before it. */
  #drawSpecialReward(room: Room): void {
    const special = nextSpecialReward(room);
    const item = special && ItemConfig.getItemData(special.awards);
    this.tipGp.visible = Boolean(item);
    if (item?.type !== HERO) App.MCUtils.removeEffect(this.effGp, HERO_LIGHT);
    if (!item) return;
    const { plies, txt } = special;
    const isHere = plies === room.id;
    this.icon.data = { itemData: item, scale: 0.8, isBottom: false };
    if (item.type === HERO) this.scope.clip(this.effGp, HERO_LIGHT, { x: 43, y: 43 });
    this.bit.text = txt;
    this.pro.labelFunction = () => (isHere ? App.tr(10232) : `${room.id}/${plies}`);
    this.pro.setProgressValue(room.id, plies);
    this.tipceng.text = isHere ? App.tr(10233) : App.tr(10234, plies);
  }

  // ---- movement ---------------------------------------------------------------------------------------------------

  #tapCell(name: string): void {
    if (!hasEnded() && !this.#isStepping) {
      if (name === this.#lastClick) return;
      this.#lastClick = name;
    }
    this.#go(name);
  }

  /** Goes to a cell. A tap during a step is ignored; one between two steps ends the current path. */
  #go(name: string): void {
    if (hasEnded()) ui.toast(App.tr(10206));
    if (hasEnded() || this.#isStepping) return;
    this.#destination = name;
    const isUnderWay = this.#path.length > 0;
    this.#path = [];
    this.#timer.clear();
    if (isUnderWay) this.#timer.after(NEW_PATH_DELAY_MS, this.#requestPath, this);
    else this.#requestPath();
  }

  #requestPath(): void {
    const destination = this.#destination;
    const [from, to] = [maze.model.cachemp, destination].map(cellOf) as [string, string];
    if (!from || !to || this.#isRequesting) return;
    this.#isRequesting = true;
    this.scope.wait(maze.proxy.move(from, to), path => {
      this.#isRequesting = false;
      // The player has tapped another cell before the path was found.
      if (destination !== this.#destination) this.#requestPath();
      else if (path) this.#walk(path);
      else this.#lastClick = '';
    });
  }

  #walk({ fw: steps = [], tg: target }: { fw?: string[]; tg: string }): void {
    this.#path = [...steps];
    this.#target = target;
    if (steps.length) this.#step();
    else this.#arrive();
  }

  #step(): void {
    const next = this.#cells.cell(partName(this.#path.shift() ?? ''));
    const ms = Number(setting('eightarray_init', 'speed')) * 1000;
    this.#showAvatar();
    if (next && next.name !== this.#avatar.pos) {
      this.#isStepping = true;
      this.#avatar.step(next, ms, () => this.#onStepEnd(next.name));
    }
    if (this.#path.length) this.#timer.after(STEP_INTERVAL * ms, this.#step, this);
  }

  #onStepEnd(name: string): void {
    this.#isStepping = false;
    maze.model.cachemp = name;
    if (this.#path.length) return;
    this.#lastClick = '';
    if (partName(this.#target) !== name) this.#arrive();
  }

  #stop(): void {
    this.#path = [];
    this.#destination = '';
    this.#isStepping = this.#isRequesting = false;
    this.#lastClick = '';
    this.#timer.clear();
  }

  /** Handles the target, in front of which the path has ended. */
  #arrive(): void {
    const [cell, room] = [this.#target, this.#room];
    this.#lastClick = '';
    if (!room) return;
    if (partName(cell) in this.awardsCeil) void maze.proxy.openBox(cell);
    else if (partName(cell) in this.monstersCeil) App.ViewMgr.open(GUARDS, cell);
    else if (cell === room.leavepos && isExitOpen(room)) this.#offerExit(room);
  }

  /** Asks before the player leaves the room permanently. The question says how many boxes would be left behind. */
  #offerExit(room: Room): void {
    this.#isAsking = true;
    const { length: left } = [...boxesIn(room).keys()].filter(cell => !isCleared(cell));
    const answered = () => {
      this.#isAsking = false;
    };
    const leave = () => {
      answered();
      void maze.proxy.next();
    };
    const question = App.tr(10231);
    ask(left ? `${App.tr(10235, left)}\n${question}` : question, leave, { closeCallback: answered });
  }

  #closeQuestion(): void {
    if (this.#isAsking) closeQuestion();
    this.#isAsking = false;
  }

  /** Plays the light that carries the player to the next room. */
  #playTransfer(): void {
    const centreOf = (name: string): Point => {
      const { x = 0, y = 0 } = this.#cells.cell(name) ?? {};
      return this.ceilGp.localToStage(x + CELL_SIZE.width / 2, y + CELL_SIZE.height / 2);
    };
    App.ViewMgr.open(LIGHT, centreOf(this.#previousCell), centreOf(maze.model.cachemp));
    this.#avatar.alpha = 0;
    this.scope.after(LIGHT_MS, this.#showAvatar, this);
  }

  /** Shows the player again: after the light, or earlier with the next step. */
  #showAvatar(): void {
    this.#avatar.alpha = 1;
  }
}

/** Returns all cells of a room. Blocked ones are woods. */
function tilesOf({ map }: Room): TileCell[] {
  const woods = map.split(',');
  return Array.from({ length: SIDE * SIDE }, (_, index) => {
    const [row, column] = [Math.floor(index / SIDE), index % SIDE];
    const cell = `${row + 1}_${column + 1}`;
    const ground = woods.includes(cell) ? 'wall' : isCleared(cell) ? 'trodden' : 'open';
    return { name: partName(cell), x: column * CELL_SIZE.width, y: row * CELL_SIZE.height, ground };
  });
}

/** Returns the marker of guards, with the face of the general in the second place if there is one. */
function markOf({ npc, reward, boss }: Guard): Omit<Marker, 'name' | 'x' | 'y'> {
  const group = GameData.config['npc_group']?.[npc] as RowOf<'npc_group'> | undefined;
  const ids = String(group?.npc ?? '')
    .split(';')
    .map(Number);
  const face = ids[1] || ids.find(id => id > 0) || 0;
  return { icon: ItemConfig.getItemIcon(face), reward, isGuard: true, ...(boss && { light: LEADER_LIGHT }) };
}
