/*
 * Tests the hold menu at two levels. The `getMenuLayout` cases call the pure function with one
 * fixed screen and compare exact numbers, so a changed spacing constant means recalculating them.
 * The component tests render a `HoldItem`, open it with a simulated gesture and step through its
 * delays with fake timers. The last test checks the reaction lists against the drawings.
 */
import {act, fireEvent, render, screen, userEvent} from '@testing-library/react-native';
import type {ReactNode} from 'react';
import {State} from 'react-native-gesture-handler';
import {fireGestureHandler, getByGestureTestId} from 'react-native-gesture-handler/jest-utils';
import {KeyboardController} from 'react-native-keyboard-controller';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {Text} from '@/ui';

import {getMenuHeight, getMenuLayout} from './getMenuLayout';
import {HoldItem} from './HoldItem';
import {DEPRECATED_REACTION_LIST, REACTION_LIST} from './reactions/emojiDrawings';
import {getEmojiAnimation} from './reactions/getEmojiAnimation';

describe('getMenuLayout', () => {
  const screenBox = {width: 360, height: 800, top: 24, bottom: 0};
  // Three rows of 40 and two borders make the menu 122 high.
  const menu = {width: 150, height: getMenuHeight(3, 0, 1)};
  // `options` is spread last, so a case can replace any argument, including the whole `menu`.
  const getLayout = (item: Partial<Parameters<typeof getMenuLayout>[0]['item']>, options = {}) =>
    getMenuLayout({
      item: {x: 16, y: 300, width: 200, height: 60, ...item},
      screen: screenBox,
      menu,
      hasReactions: true,
      ...options,
    });

  // With reactions, the item needs 24 + 60 = 84 above it. At y 700 the bottom edge is 700 + 60 +
  // 122 + 16 + 16 = 914, so the shift is 800 - 914 = -114. At y 30 it is 84 - 30 + 16 = 70. The
  // tall item's bottom edge of 754 would fit, but its height alone selects the same branch as the
  // low one: 800 - 754 = 46.
  it.each([
    ['fits', {}, {}, 0],
    ['is too low', {y: 700}, {}, -114],
    ['is too high', {y: 30}, {}, 70],
    ['is taller than the screen', {y: -500, height: 1100}, {}, 46],
    ['is fixed', {y: 700}, {isFixed: true}, 0],
    ['has no reactions', {y: 30}, {hasReactions: false}, 0],
  ])('moves the item only as far as needed if it %s', (_case, item, options, shift) => {
    expect(getLayout(item, options).shift).toBe(shift);
  });

  // The menu is 216 wide here. The middle item's centre is 176 from the left and 184 from the
  // right, which is within the tolerance of 10. The last case would start its menu at 140, but the
  // limit is 360 - 216 - 8 = 136.
  it.each([
    ['on the left', {x: 16}, 'top left', 16, 16],
    ['on the right', {x: 144}, 'top right', 128, 69],
    ['in the middle', {x: 76, width: 200}, 'top center', 68, 8],
    ['narrow, right of the middle', {x: 300, width: 44}, 'top right', 128, 69],
    ['narrow, just left of the middle', {x: 140, width: 20}, 'top left', 136, 8],
  ])('aligns the menu and reactions with an item %s', (_case, item, origin, menuX, reactionsX) => {
    const layout = getLayout(item);
    expect([layout.origin, layout.menu.x, layout.reactions.x]).toEqual([origin, menuX, reactionsX]);
  });

  // The item ends at 344, so x is 344 minus the width. The widest menu would start at 0 and is
  // kept 8 from the edge.
  it.each([
    ['at least 60% as wide as the screen', 150, 216, 128],
    ['as wide as its longest row', 260, 260, 84],
    ['no wider than the screen', 500, 344, 8],
  ])('makes the menu %s', (_case, rowWidth, width, x) => {
    expect(getLayout({x: 144}, {menu: {...menu, width: rowWidth}}).menu).toMatchObject({x, width});
  });

  it('keeps the reactions on screen if the item extends beyond the top', () => {
    // The item's top lands at -500 + 46 = -454, so the minimum of 24 + 4 applies.
    expect(getLayout({y: -500, height: 1100}).reactions.y).toBe(28);
    expect(getLayout({}).reactions.y).toBe(240);
  });
});

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const wrapper = ({children}: {children: ReactNode}) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>{children}</SafeAreaProvider>
);

/**
 * The async callback makes `act` flush pending promises too, so even `pass(0)` has an effect.
 */
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
async function openMenu() {
  fireGestureHandler(getByGestureTestId('hold-item'), [{state: State.BEGAN}, {state: State.ACTIVE}, {}]);
  await pass(100);
}

it('calls the pressed row’s action once and closes, and ignores presses on headings', async () => {
  const copy = jest.fn();
  render(
    <HoldItem
      items={[
        {text: 'Message', isTitle: true},
        {text: 'Copy', onPress: copy},
      ]}
    >
      <Text>Hi</Text>
    </HoldItem>,
    {wrapper},
  );
  expect(screen.queryByText('Copy')).toBeNull();
  await openMenu();
  await userEvent.press(screen.getByText('Message'));
  const row = screen.getByRole('button', {name: 'Copy'});
  // Both presses share one `act`, so the second reaches the row before React has rendered the
  // result of the first.
  act(() => {
    fireEvent.press(row);
    fireEvent.press(row);
  });
  expect(copy).toHaveBeenCalledTimes(1);
  // Longer than `MOVE_MS`, the 150 ms that closing takes.
  await pass(200);
  expect(screen.queryByText('Copy')).toBeNull();
});

it('opens only after the keyboard has closed', async () => {
  let close = () => {};
  // Keeps the dismissal pending until the test calls `close`.
  jest.spyOn(KeyboardController, 'dismiss').mockReturnValueOnce(new Promise(resolve => (close = resolve)));
  render(
    <HoldItem items={[{text: 'Copy'}]}>
      <Text>Hi</Text>
    </HoldItem>,
    {wrapper},
  );
  await openMenu();
  expect(screen.queryByText('Copy')).toBeNull();
  close();
  await pass(0);
  expect(screen.getByText('Copy')).toBeOnTheScreen();
});

it('reports the reaction after closing', async () => {
  const react = jest.fn();
  render(
    <HoldItem items={[{text: 'Copy'}]} onReaction={react}>
      <Text>Hi</Text>
    </HoldItem>,
    {wrapper},
  );
  await openMenu();
  await userEvent.press(screen.getByRole('button', {name: '👍'}));
  await pass(200);
  // Comparing the whole list of calls checks their number as well as the emoji.
  expect(react.mock.calls).toEqual([['👍']]);
  expect(screen.queryByText('Copy')).toBeNull();
});

it('has an animation for every reaction', () => {
  for (const emoji of [...REACTION_LIST, ...DEPRECATED_REACTION_LIST]) expect(getEmojiAnimation(emoji)).toBeDefined();
  // The server expects the heart with its variation selector.
  expect(REACTION_LIST[1]).toBe('\u2764\ufe0f');
});
