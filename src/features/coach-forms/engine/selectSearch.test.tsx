import {act, screen, userEvent} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {createStack} from '@testing/createStack';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {CoachFormBuilderSelectSearchScreen} from './CoachFormBuilderSelectSearchScreen';

const options = ['Pineapple', 'Beef', 'Apricot', 'Apple'].map(label => ({id: label.toLowerCase(), label}));
const shown = () => screen.queryAllByRole('checkbox').map(row => String(row.props.accessibilityLabel));

const Stack = createStack();

const Nothing = () => null;

async function open() {
  const onClose = jest.fn();
  const params = {initialSelectedValues: ['beef'], getOptions: () => options, onClose};
  const App = () => (
    <Stack.Navigator>
      <Stack.Screen name="Form" component={Nothing} />
      <Stack.Screen name="Search" component={CoachFormBuilderSelectSearchScreen} initialParams={params} />
    </Stack.Navigator>
  );
  await renderScreen(App);
  act(() => navigationRef.navigate('Search' as never));
  expect(await screen.findByRole('checkbox', {name: 'Beef', checked: true})).toBeOnTheScreen();
  return onClose;
}

test('finds by likeness, changes all that it found, and gives the choice back', async () => {
  const onClose = await open();
  expect(shown()).toEqual(['Pineapple', 'Beef', 'Apricot', 'Apple']);
  expect(screen.queryByText('Select all')).toBeNull();

  await userEvent.type(screen.getByLabelText('Search for ingredients'), 'aple');
  expect(shown()).toEqual(['Apple', 'Pineapple']);
  await press('Select all');
  await userEvent.press(screen.getByRole('checkbox', {name: 'Apple'}));
  await press('Select all');
  await press('back');
  expect(onClose.mock.calls).toEqual([[['apple', 'pineapple', 'beef']]]);
});

test('drops the choice when the client leaves in another way', async () => {
  const onClose = await open();
  await userEvent.press(screen.getByRole('checkbox', {name: 'Apple'}));
  act(() => navigationRef.goBack());
  expect(screen.queryByRole('checkbox')).toBeNull();
  expect(onClose).not.toHaveBeenCalled();
});
