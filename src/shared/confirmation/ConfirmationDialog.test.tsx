/*
 * Tests the dialog the way a screen uses it, through `useConfirmationDialog`, so the provider and
 * the dialog are covered together. A "Delete" button opens it, and the tests then press what the
 * user would. The handlers and the stored choice are shared by the tests, so both are reset before
 * each one.
 */
import {screen, userEvent} from '@testing-library/react-native';

import {keyValueStore} from '@/platform/keyValueStore';
import {Button} from '@/ui';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {useConfirmationDialog} from '.';

const KEY = 'deleteWithoutAsking';
const onConfirm = jest.fn();
const onCancel = jest.fn();

/**
 * Derived from the function because its options include `canDismiss`, which
 * `ConfirmationDialogOptions` lacks.
 */
type Options = Partial<Parameters<ReturnType<typeof useConfirmationDialog>['showConfirmationDialog']>[0]>;

/** Renders a screen with a button that opens the dialog, and presses it. */
async function openDialog(options: Options = {}) {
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
])('closes and calls the right handler when "%s" is pressed', async (button, confirmed, cancelled) => {
  await openDialog();
  await press(button);
  expect([onConfirm.mock.calls.length, onCancel.mock.calls.length]).toEqual([confirmed, cancelled]);
  expect(isOpen()).toBe(false);
});

it('remembers "Do not show again" only if the user confirms', async () => {
  const options = {rememberSelectionStorageKey: KEY};
  await openDialog(options);
  await userEvent.press(screen.getByText('Do not show again'));
  await press('Cancel');
  // Only confirming writes the key, so the ticked box is lost here.
  expect(keyValueStore.get(KEY)).toBeNull();

  await press('Delete');
  await press('Confirm');
  // The dialog was mounted anew, so its box is unticked again and "false" is stored, which doesn't
  // skip the next dialog.
  expect(keyValueStore.get(KEY)).toBe('false');

  await press('Delete');
  await userEvent.press(screen.getByText('Do not show again'));
  await press('Confirm');
  await press('Delete');
  // The stored "true" makes the provider call `onConfirm` at once without a dialog. That is the
  // third call, after two presses of "Confirm".
  expect(isOpen()).toBe(false);
  expect(onConfirm).toHaveBeenCalledTimes(3);
});

// The two ignored presses have different causes: `closeOnClickOutside` only takes the handler from
// the backdrop, while `canDismiss` removes `onCancel` altogether and with it the "Cancel" button.
it.each([
  ['cancels when the user presses outside', {}, false, 1],
  ['ignores a press outside if closeOnClickOutside is false', {closeOnClickOutside: false}, true, 0],
  ['ignores a press outside if canDismiss is false', {canDismiss: false}, true, 0],
])('%s', async (_, options, staysOpen, cancelled) => {
  await openDialog(options);
  await userEvent.press(screen.getByTestId('CONFIRMATION_DIALOG_OUTSIDE'));
  expect(isOpen()).toBe(staysOpen);
  expect(onCancel).toHaveBeenCalledTimes(cancelled);
});

it('stays open if onConfirm opens another dialog', async () => {
  let showNextDialog = () => undefined as void;
  function Screen() {
    const {showConfirmationDialog} = useConfirmationDialog();
    showNextDialog = () => showConfirmationDialog({headerText: 'Really?', onConfirm});
    return (
      <Button text="Delete" onPress={() => showConfirmationDialog({headerText: 'Sure?', onConfirm: showNextDialog})} />
    );
  }
  await renderScreen(Screen, {account: null});
  await press('Delete');
  await press('Confirm');
  // This relies on the provider closing the first dialog before it calls `onConfirm`. In the
  // opposite order, closing would remove the second dialog too.
  expect(screen.getByText('Really?')).toBeOnTheScreen();
});
