/*
 * Checks the cards by rendering and pressing them, and the helpers for size and comparison through
 * tables of inputs and results. The comparison table matters to the cards as well: callers build
 * new prop objects on each render, and a card should notice only a change of content.
 */
import {render, screen, userEvent} from '@testing-library/react-native';
import {createElement} from 'react';

import * as badgeModule from '../display/Badge';
import {ImageCard} from './ImageCard';
import {largeCardSize} from './imageCardSizes';
import {isDeepEqual} from './isDeepEqual';
import {PromoCard} from './PromoCard';

// The width is 85% of the screen, rounded and capped at 343, and the image height follows from the
// rounded width. For 390, 331.5 becomes 332, and 332 × 156 / 343 gives 151. From 411 on, the cap
// applies.
it.each([
  [360, 306, 139],
  [390, 332, 151],
  [411, 343, 156],
  [800, 343, 156],
])('on a screen of width %i, a large card has width %i and image height %i', (screenWidth, width, imageHeight) => {
  expect(largeCardSize(screenWidth)).toEqual({width, imageHeight});
});

// Two objects with one undefined value each under different names have equally many keys, so only
// the check that the key exists tells them apart. Dates are compared by identity, so equal ones
// still differ.
it.each([
  [{uri: 'a', size: [1, 2]}, {uri: 'a', size: [1, 2]}, true],
  [{uri: 'a'}, {uri: 'b'}, false],
  [{uri: 'a', width: undefined}, {uri: 'a', height: undefined}, false],
  [[1], {0: 1}, false],
  [new Date(0), new Date(0), false],
  [createElement('a', {href: '/'}), createElement('a', {href: '/'}), true],
  [createElement('a', {href: '/'}), createElement('a', {href: '/b'}), false],
  [createElement('a', {key: 1}), createElement('a', {key: 2}), false],
])('compares %j with %j by content', (a, b, expected) => {
  expect(isDeepEqual(a, b)).toBe(expected);
});

describe('ImageCard', () => {
  // Falsy data such as 0 and '' must arrive unchanged; only null turns into undefined. Comparing
  // the whole call list also proves that no press event is passed along.
  it.each([
    {data: 0, expected: 0},
    {data: '', expected: ''},
    {data: null, expected: undefined},
  ])('passes $data to onPress as $expected', async ({data, expected}) => {
    const onPress = jest.fn();
    render(<ImageCard title="Lesson" onPress={onPress} onPressData={data} />);
    await userEvent.press(screen.getByRole('button', {name: 'Lesson'}));
    expect(onPress.mock.calls).toEqual([[expected]]);
  });

  it('re-renders only if the content of its props changes', () => {
    const renderBadge = jest.spyOn(badgeModule, 'Badge');
    // Each call builds a new `imageSource` object, so a comparison by identity would render the
    // badge again even for the same uri.
    const card = (uri: string) => <ImageCard title="Lesson" badge="New" imageSource={{uri}} />;
    render(card('a'));
    screen.rerender(card('a'));
    expect(renderBadge).toHaveBeenCalledTimes(1);
    screen.rerender(card('b'));
    expect(renderBadge).toHaveBeenCalledTimes(2);
    renderBadge.mockRestore();
  });

  it.each([
    {subtitleRight: undefined, lines: 2},
    {subtitleRight: '45 min', lines: 1},
  ])('limits the subtitle to $lines line(s) if the right subtitle is $subtitleRight', ({subtitleRight, lines}) => {
    render(<ImageCard title="Lesson" subtitle="4 exercises" subtitleRight={subtitleRight} />);
    expect(screen.getByText('4 exercises').props.numberOfLines).toBe(lines);
  });
});

describe('PromoCard', () => {
  it('is pressable without nesting buttons', async () => {
    const open = jest.fn();
    const start = jest.fn();
    const button = <PromoCard.Button text="Start" onPress={start} />;
    render(<PromoCard title="Questions" imageSrc="" onPress={open} button={button} />);
    await userEvent.press(screen.getByRole('button', {name: 'Questions'}));
    await userEvent.press(screen.getByRole('button', {name: 'Start'}));
    expect([open, start].map(({mock}) => mock.calls.length)).toEqual([1, 1]);
  });
});
