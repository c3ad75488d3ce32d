/*
 * Tests the snapping distance, the loading state and the growing number of mounted cards.
 * Scrolling is simulated by sending events with a chosen offset to the ScrollView.
 */
import {fireEvent, render, screen, userEvent} from '@testing-library/react-native';
import {ScrollView} from 'react-native';

import {Text} from '@/ui';

import {ImageCardCarousel} from './ImageCardCarousel';

// The interval is the card width plus the default gap of 12, so these rows expect widths of 140
// and 168.
it.each([
  {cardSize: 'sm', every: 152},
  {cardSize: 'md', every: 180},
] as const)('snaps every $every points with cards of size $cardSize', ({cardSize, every}) => {
  render(<ImageCardCarousel title="Training" cardSize={cardSize} />);
  expect(screen.UNSAFE_getByType(ScrollView).props.snapToInterval).toBe(every);
});

it('shows the cards and the "View all" button after loading', async () => {
  const onViewAll = jest.fn();
  const carousel = (loading: boolean) => (
    <ImageCardCarousel title="Training" loading={loading} onViewAll={onViewAll}>
      <Text>Upper body</Text>
    </ImageCardCarousel>
  );
  render(carousel(true));
  // While loading, skeletons replace the children, so the text must be missing from the tree.
  expect(screen.queryByText('Upper body')).toBeNull();
  screen.rerender(carousel(false));
  expect(screen.getByText('Upper body')).toBeOnTheScreen();
  await userEvent.press(screen.getByRole('button', {name: 'View all'}));
  expect(onViewAll).toHaveBeenCalledTimes(1);
});

it('renders more cards as the user scrolls', () => {
  render(
    <ImageCardCarousel title="My recipes">
      {Array.from({length: 300}, (_, index) => (
        <Text key={index}>{`Recipe ${index}`}</Text>
      ))}
    </ImageCardCarousel>,
  );
  const count = () => screen.getAllByText(/^Recipe/).length;
  const scrollTo = (x: number) =>
    fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), {nativeEvent: {contentOffset: {x, y: 0}}});
  const first = count();
  expect(first).toBeLessThan(15);
  // Default cards repeat every 180 points. Moving by 20 intervals adds exactly 20 cards, whatever
  // the window width, because rounding up is not affected by whole intervals.
  scrollTo(20 * 180);
  expect(count()).toBe(first + 20);
  // Scrolling back must not unmount cards: the carousel keeps the highest count reached.
  scrollTo(0);
  expect(count()).toBe(first + 20);
});
