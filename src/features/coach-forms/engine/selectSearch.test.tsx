/*
 * Tests the select search screen inside a stack, with beef selected from the start and a mock as
 * the close callback. The first test follows a misspelled search, Select all and the back button
 * through to the ids that are reported. The second leaves by a navigation action instead, after
 * which nothing may be reported. Both begin with the same helper, which opens the screen and hands
 * back the mock.
 */
import {act, screen, userEvent} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {createStack} from '@testing/createStack';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {CoachFormBuilderSelectSearchScreen} from './CoachFormBuilderSelectSearchScreen';

const options = ['Pineapple', 'Beef', 'Apricot', 'Apple'].map(label => ({id: label.toLowerCase(), label}));
const getVisibleLabels = () => screen.queryAllByRole('checkbox').map(row => String(row.props.accessibilityLabel));

const Stack = createStack();

const EmptyScreen = () => null;

async function open() {
  const onClose = jest.fn();
  const params = {initialSelectedValues: ['beef'], getOptions: () => options, onClose};
  const App = () => (
    <Stack.Navigator>
      <Stack.Screen name="Form" component={EmptyScreen} />
      <Stack.Screen name="Search" component={CoachFormBuilderSelectSearchScreen} initialParams={params} />
    </Stack.Navigator>
  );
  await renderScreen(App);
  // Search is opened from Form, so there is a screen underneath for the back button and goBack to
  // return to.
  act(() => navigationRef.navigate('Search' as never));
  expect(await screen.findByRole('checkbox', {name: 'Beef', checked: true})).toBeOnTheScreen();
  return onClose;
}

test('finds options despite typos, selects all results and returns the selection', async () => {
  const onClose = await open();
  expect(getVisibleLabels()).toEqual(['Pineapple', 'Beef', 'Apricot', 'Apple']);
  expect(screen.queryByText('Select all')).toBeNull();

  await userEvent.type(screen.getByLabelText('Search for ingredients'), 'aple');
  expect(getVisibleLabels()).toEqual(['Apple', 'Pineapple']);
  await press('Select all');
  await userEvent.press(screen.getByRole('checkbox', {name: 'Apple'}));
  // Apple was deselected just before, so this press must add it again while Pineapple is still
  // selected.
  await press('Select all');
  await press('back');
  // One call with one argument: the search results in their displayed order, then beef, which the
  // search hid but didn't deselect.
  expect(onClose.mock.calls).toEqual([[['apple', 'pineapple', 'beef']]]);
});

test('discards the selection if the client leaves without the back button', async () => {
  const onClose = await open();
  await userEvent.press(screen.getByRole('checkbox', {name: 'Apple'}));
  act(() => navigationRef.goBack());
  expect(screen.queryByRole('checkbox')).toBeNull();
  expect(onClose).not.toHaveBeenCalled();
});
