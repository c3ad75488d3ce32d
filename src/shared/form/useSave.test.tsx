import {useNavigation} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {Button, Text} from '@/ui';
import {createStack} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';

import {useSaveAndClose} from './useSave';

const Stack = createStack();

const send = jest.fn<Promise<unknown>, []>();
const hasArrived = jest.fn<Promise<boolean>, []>();
const lostAnswer = new TypeError('Network request failed');
const refusal = new Error('Too heavy');

function Form() {
  const {isSaving, saveAndClose} = useSaveAndClose({module: 'test'});
  return <Button text="Save" loading={isSaving} onPress={() => void saveAndClose(send, {hasArrived})} />;
}

function Start() {
  const navigation = useNavigation<{navigate: (name: string) => void}>();
  return <Text onPress={() => navigation.navigate('Form')}>Open</Text>;
}

const Screens = () => (
  <Stack.Navigator>
    <Stack.Screen name="Start" component={Start} />
    <Stack.Screen name="Form" component={Form} />
    <Stack.Screen name="Other" component={() => <Text>Other screen</Text>} />
  </Stack.Navigator>
);

const openForm = async () => {
  await renderScreen(Screens);
  await userEvent.press(await screen.findByText('Open'));
};
const press = () => userEvent.press(screen.getByRole('button', {name: 'Save'}));
const isOpen = () => screen.queryByText('Save') !== null;

beforeEach(() => {
  send.mockReset().mockResolvedValue(undefined);
  hasArrived.mockReset().mockResolvedValue(false);
});

it('sends once, however often it is asked to before the screen has gone', async () => {
  await openForm();
  const button = screen.getByRole('button', {name: 'Save'});
  // The second press comes before anything is drawn anew.
  await act(async () => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  expect(send).toHaveBeenCalledTimes(1);
  expect(isOpen()).toBe(false);
});

it('stays after a failure and sends again when asked to', async () => {
  send.mockRejectedValueOnce(refusal);
  await openForm();
  await press();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  expect(hasArrived).not.toHaveBeenCalled();
  await press();
  expect(send).toHaveBeenCalledTimes(2);
  expect(isOpen()).toBe(false);
});

it('takes for saved what has arrived although its answer was lost', async () => {
  send.mockRejectedValue(lostAnswer);
  hasArrived.mockResolvedValue(true);
  await openForm();
  await press();
  expect(isOpen()).toBe(false);
  expect(screen.queryByText('An error occurred')).toBeNull();
});

it('looks for an earlier try before it sends again', async () => {
  send.mockRejectedValueOnce(lostAnswer);
  hasArrived.mockRejectedValueOnce(lostAnswer).mockResolvedValue(true);
  await openForm();
  await press();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  await press();
  expect(send).toHaveBeenCalledTimes(1);
  expect(isOpen()).toBe(false);
});

it('closes no other screen than its own', async () => {
  let arrive = () => undefined as void;
  send.mockReturnValue(new Promise<void>(resolve => (arrive = resolve)));
  await openForm();
  await press();
  act(() => navigationRef.navigate('Other' as never));
  await act(async () => arrive());
  expect(await screen.findByText('Other screen')).toBeVisible();
  act(() => navigationRef.goBack());
  expect(await screen.findByText('Open')).toBeVisible();
  expect(isOpen()).toBe(false);
});
