/*
 * Checks that a late size report for a removed row is harmless, by keeping the row's layout
 * handler and calling it after the removal.
 */
import {act, render, screen} from '@testing-library/react-native';
import type {ReactTestInstance} from 'react-test-renderer';

import {Text} from '../text/Text';
import {List} from './List';

const Numbers = ({count}: {count: number}) => (
  <List
    data={Array.from({length: count}, (_, index) => `Row ${index + 1}`)}
    keyExtractor={row => row}
    renderItem={({item}) => <Text>{item}</Text>}
  />
);

/** The row's closest `onLayout` handler. */
function getSizeListener(row: ReactTestInstance) {
  // The text may have no handler itself, so the search climbs until a parent has one.
  let view: ReactTestInstance | null = row;
  while (view && !view.props.onLayout) view = view.parent;
  return view?.props.onLayout as (event: object) => void;
}

it('ignores the size of a row that was removed in the meantime', async () => {
  render(<Numbers count={3} />);
  // Must be taken while row 3 exists, as it can't be found after the rerender.
  const reportSize = getSizeListener(await screen.findByText('Row 3'));
  screen.rerender(<Numbers count={1} />);
  expect(screen.queryByText('Row 3')).toBeNull();
  act(() => reportSize({nativeEvent: {layout: {width: 100, height: 40}}}));
  expect(screen.getByText('Row 1')).toBeVisible();
});
