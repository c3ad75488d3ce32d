/*
 * Renders the display components and checks their texts, styles and roles. No real image is loaded
 * here: the tests fire the load and error events themselves. The tables of asset URLs and image
 * sizes live as long as their modules and so are shared by these tests, which is why the image
 * tests use different URLs.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';

import {triggerRetry} from '@/core/retryTrigger';

import {vuiColorTokens} from '../theme/tokens';
import {Avatar} from './Avatar';
import {Badge} from './Badge';
import {CacheableImage} from './CacheableImage';
import {Card} from './Card';
import {ChatCard} from './ChatCard';

describe('Badge', () => {
  // At the default medium size, strings use a smaller font than numbers. 150 is cut to the
  // maximum.
  it.each([
    [3, '3', {fontSize: 11}],
    [150, '99', {fontSize: 11}],
    ['New', 'New', {fontSize: 9}],
  ])('shows %s as %s', (value, text, style) => {
    render(<Badge value={value} />);
    expect(screen.getByText(text)).toHaveStyle(style);
  });

  it('is a small dot without a count, regardless of its size', () => {
    // `large` would be 24 high with a value.
    render(<Badge value={0} size="large" testID="dot" />);
    expect(screen.getByTestId('dot')).toHaveStyle({height: 8, minWidth: 8});
    expect(screen.queryByText('0')).toBeNull();
  });
});

it('Avatar shows two initials if it has no image', () => {
  render(<Avatar initials="ABC" />);
  expect(screen.getByText('AB')).toBeVisible();
  screen.rerender(<Avatar initials="ABC" src="https://media.test/a.jpg" />);
  expect(screen.queryByText('AB')).toBeNull();
});

it('Card is a button only if it has an onPress', () => {
  const onPress = jest.fn();
  render(<Card aria-label="Plan" />);
  expect(screen.queryByRole('button')).toBeNull();
  screen.rerender(<Card aria-label="Plan" onPress={onPress} />);
  fireEvent.press(screen.getByRole('button', {name: 'Plan'}));
  expect(onPress).toHaveBeenCalledTimes(1);
});

describe('ChatCard', () => {
  it('shows up to 99 unread messages, and no badge if there are none', () => {
    render(<ChatCard title="Maja" badgeCount={120} />);
    expect(screen.getByText('99')).toBeVisible();
    // The row compares the count with 0. Using the count itself as the condition would render the
    // 0.
    screen.rerender(<ChatCard title="Maja" badgeCount={0} />);
    expect(screen.queryByText('0')).toBeNull();
  });

  it('dims an inactive group even when its subtitle is highlighted', () => {
    render(<ChatCard title="Group" subtitle="Closed" isInactive isSubtitleHighlighted />);
    expect(screen.getByText('Closed')).toHaveStyle({color: vuiColorTokens.textTertiary});
  });
});

it('CacheableImage reports the image size once per view, and from the cache if it was loaded before', () => {
  const uri = 'https://media.test/wide.jpg';
  const first = jest.fn();
  const second = jest.fn();
  render(<CacheableImage uri={uri} testID="first" onDimensionsCalculated={first} />);
  expect(first).not.toHaveBeenCalled();
  // The event data is wrapped in `nativeEvent`, as the native view sends it. `handleLoad` receives
  // the inner object.
  const load = () =>
    fireEvent(screen.getByTestId('first'), 'load', {nativeEvent: {source: {width: 1200, height: 600}}});
  load();
  // The second load finds the same URL already reported, so the callback isn't called again.
  load();
  expect(first.mock.calls).toEqual([[{width: 1200, height: 600}]]);
  // Differs only in a signing parameter, so the table returns the first URL, under which the size
  // is known. It is reported on mount, without a load event.
  render(<CacheableImage uri={`${uri}?expires=4000000000`} onDimensionsCalculated={second} />);
  expect(second).toHaveBeenCalledWith({width: 1200, height: 600});
});

it('reloads a failed image on the next retry', () => {
  // `CacheableImage` logs the failure that is fired below.
  jest.spyOn(console, 'error').mockImplementation();
  render(<CacheableImage uri="https://media.test/lost.jpg" testID="picture" />);
  const first = screen.getByTestId('picture');
  // Nothing has failed yet, so the retry must leave the view alone.
  act(triggerRetry);
  expect(screen.getByTestId('picture')).toBe(first);
  fireEvent(first, 'error', {nativeEvent: {error: 'No network'}});
  act(triggerRetry);
  // The retry changes the `key` of the image, so React mounts a new view, which loads again.
  expect(screen.getByTestId('picture')).not.toBe(first);
});
