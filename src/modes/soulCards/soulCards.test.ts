import { beforeEach, expect, test } from 'vitest';
import { grant, take } from '../../../sandbox/player';
import { startGame } from '../../../testing/game';
import { App } from '../../core/App';
import { contributions } from '../../core/contributions';
import { stage } from '../../engine';
import { lineUps } from '../../hero/contributions';
import { ItemConfig, RichText } from '../../ui';
import { deckOf } from './catalogue';
import { cardsHeld, hasMaterial, heroSoulCatalog, isMergeRed, starOf } from './mode';

/** Ids of views. */
const WINDOW = 51100;
const [DECKS, ACHIEVEMENTS] = [51101, 51102];
const [MERGE, ASK, SETTINGS, SUMMARY, GIVE] = [51103, 51104, 51105, 51106, 51107];
/** The window for missing items, the system, and a chat channel. */
const [MISSING_ITEM, SOUL_CARDS, WORLD] = [30_132, 69, 2];
/** Decks. */
const [GENERALS, OATH, PINNED] = [101, 201, 202];
/** Texts. */
const [MERGED, REQUEST_SENT, NOT_TO_ONESELF] = [21157, 21158, 21159];
/** Items: one that a player asks for, and material of the cards. */
const [ASKED, SCRAP] = [30_331, 30_332];

const { player, settle, open, view, rows, tap, toasts, advance, login, command } = await startGame();

/** Returns the combat power of the player, and that of the line-up. They must be equal. */
const powers = () => {
  advance(500);
  return [App.UserData.avatar.avatarInfo.s, App.UserData.hero.getLayoutPower(lineUps().shown())];
};
const shown = () => view(DECKS).listItem.rows.source.map(({ id }: { id: number }) => id);

beforeEach(async () => {
  App.ViewMgr.closeAll();
  delete player.state['soulCards'];
  await login();
  heroSoulCatalog.open();
  await settle();
});

test('a new star of a deck strengthens all generals, by the same amount on every screen', async () => {
  const [before, lineUpBefore] = powers();
  const deck = deckOf(OATH)!;
  await tap(view(DECKS).countryList.getElementAt(deck.country));
  const place = shown().indexOf(OATH);
  expect([before === lineUpBefore, starOf(deck), deck.cards.map(cardsHeld)]).toEqual([true, 2, [3, 3, 3]]);
  await tap(view(DECKS).listItem.getVirtualElementAt(place).btnUpStar);
  const [after, lineUpAfter] = powers();
  expect([starOf(deck), deck.cards.map(cardsHeld), after! > before!, after === lineUpAfter]).toEqual([
    3,
    [0, 0, 0],
    true,
    true,
  ]);
  open(SUMMARY);
  expect(view(SUMMARY).labAttr1.text).toContain('额外攻击 +240');
});

test('a deck keeps its place after a new star, so that a second tap spends no cards on another one', async () => {
  // Without ink, no card can be merged, so only decks that can gain a star have a red dot.
  const INK = 30_335;
  take(player, [{ k: INK, v: ItemConfig.getItemCount(INK) }]);
  await settle();
  App.ViewMgr.closeAll();
  heroSoulCatalog.open();
  expect(shown().slice(1, 3)).toEqual([GENERALS, OATH]);
  await tap(view(DECKS).listItem.getVirtualElementAt(1).btnUpStar);
  expect([shown()[1], starOf(deckOf(GENERALS)!)]).toEqual([GENERALS, 1]);
  expect(view(DECKS).labCollect.text).toContain('已点亮 4/');
  grant(player, [{ k: INK, v: 320 }]);
});

test('a swipe moves the cards by one, and the one in the centre is merged', async () => {
  const { cards } = deckOf(OATH)!;
  open(MERGE, OATH, cards[1]);
  stage.validateNow();
  const pull = (from: number, to: number) => {
    const { y } = view(MERGE).grpCard.localToStage(0, 200);
    stage.touches.begin(0, from, y);
    stage.touches.move(0, to, y);
    stage.touches.end(0, to, y);
    advance(300);
    return view(MERGE).cardId;
  };
  expect([pull(360, 320), pull(360, 100), pull(360, 100), pull(300, 500)]).toEqual([
    cards[1],
    cards[2],
    cards[2],
    cards[1],
  ]);
  await tap(view(MERGE).btnMerge);
  expect([cardsHeld(cards[1]!), toasts]).toEqual([4, [App.tr(MERGED)]]);
  take(player, [{ k: SCRAP, v: ItemConfig.getItemCount(SCRAP) }]);
  await settle();
  await tap(view(MERGE).btnMerge);
  expect([cardsHeld(cards[1]!), App.ViewMgr.isOpen(MISSING_ITEM)]).toEqual([4, true]);
});

test('the player can ask for an item, and fulfil a request that no other player has fulfilled', async () => {
  open(ASK, deckOf(OATH)!.cards[0]);
  await tap(view(ASK).btnWorld);
  expect([toasts, heroSoulCatalog.data.pg, view(ASK)]).toEqual([[App.tr(REQUEST_SENT)], 1, undefined]);
  const wish = () => App.UserData.chatnew.channels[WORLD]?.list?.()?.at(-1);
  const follow = async () => {
    const message = Object.assign(new RichText(), { msgData: wish() });
    message.clickLabel({ data: 'jump#openGive' });
    await settle();
    await settle();
  };
  await follow();
  expect([toasts.at(-1), view(GIVE)]).toEqual([App.tr(NOT_TO_ONESELF), undefined]);
  await command('wish 30331');
  await follow();
  const held = ItemConfig.getItemCount(ASKED);
  await command('wish met');
  await tap(view(GIVE).btnConfirm);
  expect([ItemConfig.getItemCount(ASKED), heroSoulCatalog.data.g]).toEqual([held, 0]);
  // The server identifies requests by their time, so the next one has to be later.
  advance(1000);
  await command('wish 30331');
  await follow();
  await tap(view(GIVE).btnConfirm);
  expect([ItemConfig.getItemCount(ASKED), heroSoulCatalog.data.g]).toEqual([held - 1, 1]);
});

test('pinned decks come first, hidden qualities light no red dot, and achievements can be claimed', async () => {
  expect(shown()[0]).toBe(PINNED);
  const [card] = deckOf(GENERALS)!.cards;
  open(SETTINGS);
  for (const index of [0, 1, 2]) await tap(view(SETTINGS).listItem.getElementAt(index));
  await tap(view(SETTINGS).btnConfirm);
  expect([heroSoulCatalog.data.nr, isMergeRed(card!), hasMaterial(card!)]).toEqual([[3, 4, 5], false, true]);
  view(WINDOW).openTab(ACHIEVEMENTS);
  const first = () => rows(view(ACHIEVEMENTS).itemGroup)[0];
  for (let left = 5; left && first().getGoBtn.visible; left--) await tap(first().getGoBtn);
  expect(heroSoulCatalog.data.ms[1]).toMatchObject({ f: 1, r: 1 });
  // Without cards, no deck can gain a star, which would light the red dot too.
  heroSoulCatalog.applyRecord({ cp: {} });
  expect(contributions.isRed(SOUL_CARDS)).toBe(false);
});
