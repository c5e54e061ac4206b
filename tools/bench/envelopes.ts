import type { Player } from '../../sandbox/answers';
import { RedEnvelopEvent, redEnvelop } from '../../src/activity/festivals/envelopes/activity';
import '../../src/activity/festivals/envelopes/sandbox';
import screens from '../../src/activity/festivals/envelopes/views';
import framework from '../../src/activity/module';
import { answers } from '../../src/activity/sandbox';
import '../../src/common/items/widgets';
import common from '../../src/common/module';
import { App } from '../../src/core/App';
import { clock, type Group, stage } from '../../src/engine';
import type { Sides } from '../measure';
import { cityModules } from './_city';
import { enter, startGame } from './_game';
import { copies, maskLists, plainOf } from './_plain';
import { FRAME_MS, ZOOM } from './_stage';

/** Compares the city under falling envelopes with the same city under sprites of plain PixiJS. Runs in the page. */
export const name = 'a frame of the city with 60 envelopes';
export const drawnLimit = 1.2;
/** The copy only moves 60 pictures, and does not check whether anything else has changed. */
export const limit = 3.5;
export const calls = 20;

const CITY = 20100;
/** Time for all effects to load. */
const SETTLE_MS = 4000;
/** A view lets at most five envelopes fall, so twelve views open as layers. The first one then shows all sixty. */
const PER_LAYER = 5;
/** Ids for these views. */
const LAYERS = Array.from({ length: 12 }, (_, index) => 990_000 + index);
const ENVELOPE = { uid: 1, taskId: 1 };
const [HEIGHT, STEP] = [1280, 2];

/** A player without any events. */
const NOBODY: Player = { record: {} as Player['record'], holdings: new Map(), state: {}, push() {} };

function dropEnvelopes(): void {
  for (const layer of LAYERS) App.ViewMgr.open(layer, ENVELOPE);
  clock.advance(FRAME_MS);
  for (let more = 1; more < PER_LAYER; more++) App.EventMgr.event(RedEnvelopEvent.ADD_RED_ENVELOP, ENVELOPE);
  const [first, ...others] = layers();
  for (const { grpRedEnvelops: sky } of others)
    for (const envelope of [...sky.children]) first!.grpRedEnvelops.addChild(envelope);
  for (const { grpDropAni } of others) grpDropAni.visible = false;
}

const closeLayers = (): void => {
  for (const layer of LAYERS) App.ViewMgr.close(layer);
};

const layers = () =>
  LAYERS.flatMap(
    id => (App.ViewMgr.getOpenView(id) as (Group & Record<'grpDropAni' | 'grpRedEnvelops', Group>) | undefined) ?? [],
  );
const falling = (): Group[] => layers().flatMap(({ grpRedEnvelops }) => grpRedEnvelops.children as Group[]);

export async function prepare(): Promise<Sides> {
  await startGame(ZOOM);
  enter([...cityModules, common, framework, redEnvelop.module, screens]);
  const { list } = answers[2101]!({}, NOBODY) as { list: { id: number }[] };
  App.UserData.activity.initActivityData({ list: list.filter(({ id }) => id === redEnvelop.rules.id) }, 2101);
  for (const layer of LAYERS) App.ViewMgr.register(layer, 'RedEnvelopDropAniView', 'UI_Tips');
  if (!App.ViewMgr.open(CITY)) throw new Error('the city did not open');
  dropEnvelopes();
  await new Promise(settled => setTimeout(settled, SETTLE_MS));
  const envelopes = falling();
  if (envelopes.length !== PER_LAYER * LAYERS.length) throw new Error(`only ${envelopes.length} envelopes are falling`);
  const plain = plainOf(layers()[0]!.grpDropAni, [], []);
  maskLists();
  const sprites = envelopes.map(envelope => copies.get(envelope)!);
  closeLayers();
  return {
    before(side) {
      closeLayers();
      plain.removeFromParent();
      if (side === 'ours') dropEnvelopes();
      else stage.pixi.addChild(plain);
    },
    ours: () => clock.advance(FRAME_MS),
    plain() {
      for (const sprite of sprites) sprite.y = (sprite.y + STEP) % HEIGHT;
      clock.advance(FRAME_MS);
    },
  };
}
