import {screen, userEvent} from '@testing-library/react-native';

import {keyValueStore} from '@/platform/keyValueStore';
import {Button} from '@/ui';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {useConfirmationDialog} from '.';

const KEY = 'deleteWithoutAsking';
const onConfirm = jest.fn();
const onCancel = jest.fn();

type Options = Partial<Parameters<ReturnType<typeof useConfirmationDialog>['showConfirmationDialog']>[0]>;

/** A screen whose one button asks. */
async function ask(options: Options = {}) {
  function Screen() {
    const {showConfirmationDialog} = useConfirmationDialog();
    return (
      <Button
        text="Delete"
        onPress={() => showConfirmationDialog({headerText: 'Sure?', onConfirm, onCancel, ...options})}
      />
    );
  }
  await renderScreen(Screen, {account: null});
  await userEvent.press(await screen.findByRole('button', {name: 'Delete'}));
}

const isOpen = () => screen.queryByText('Sure?') !== null;

beforeEach(() => {
  jest.clearAllMocks();
  keyValueStore.remove(KEY);
});

it.each([
  ['Confirm', 1, 0],
  ['Cancel', 0, 1],
])('closes on "%s" and tells the caller', async (button, confirmed, cancelled) => {
  await ask();
  await press(button);
  expect([onConfirm.mock.calls.length, onCancel.mock.calls.length]).toEqual([confirmed, cancelled]);
  expect(isOpen()).toBe(false);
});

it('remembers a choice only when it is confirmed', async () => {
  const options = {rememberSelectionStorageKey: KEY};
  await ask(options);
  await userEvent.press(screen.getByText('Do not show again'));
  await press('Cancel');
  expect(keyValueStore.get(KEY)).toBeNull();

  await press('Delete');
  await press('Confirm');
  expect(keyValueStore.get(KEY)).toBe('false');

  await press('Delete');
  await userEvent.press(screen.getByText('Do not show again'));
  await press('Confirm');
  await press('Delete');
  expect(isOpen()).toBe(false);
  expect(onConfirm).toHaveBeenCalledTimes(3);
});

it.each([
  ['cancels on a press outside', {}, false, 1],
  ['stays when a press outside is not to close it', {closeOnClickOutside: false}, true, 0],
  ['stays when it must be confirmed', {canDismiss: false}, true, 0],
])('%s', async (_, options, staysOpen, cancelled) => {
  await ask(options);
  await userEvent.press(screen.getByTestId('CONFIRMATION_DIALOG_OUTSIDE'));
  expect(isOpen()).toBe(staysOpen);
  expect(onCancel).toHaveBeenCalledTimes(cancelled);
});

it('keeps a question that an answer leads to', async () => {
  let askAgain = () => undefined as void;
  function Screen() {
    const {showConfirmationDialog} = useConfirmationDialog();
    askAgain = () => showConfirmationDialog({headerText: 'Really?', onConfirm});
    return <Button text="Delete" onPress={() => showConfirmationDialog({headerText: 'Sure?', onConfirm: askAgain})} />;
  }
  await renderScreen(Screen, {account: null});
  await press('Delete');
  await press('Confirm');
  expect(screen.getByText('Really?')).toBeOnTheScreen();
});
