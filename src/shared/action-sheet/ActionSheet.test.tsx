/*
 * Checks that opening one sheet closes the other, and what the copy row writes to the clipboard.
 * The sheets share an OverlayHost and are opened through their refs, while fake timers run their
 * animations.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import * as Clipboard from 'expo-clipboard';
import {createRef} from 'react';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {OverlayHost} from '@/ui/overlays/OverlayHost';

import {ActionSheet} from './ActionSheet';
import {UncontrolledActionSheet, type UncontrolledActionSheetHandle} from './UncontrolledActionSheet';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('closes the open sheet when another one opens, and can reopen it', () => {
  const first = createRef<UncontrolledActionSheetHandle>();
  const second = createRef<UncontrolledActionSheetHandle>();
  const onClose = jest.fn();
  render(
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <OverlayHost>
        <UncontrolledActionSheet ref={first} onClose={onClose}>
          <ActionSheet.Item icon="pencil" label="Edit" />
        </UncontrolledActionSheet>
        <UncontrolledActionSheet ref={second}>
          <ActionSheet.Item icon="pin" label="Pin" />
        </UncontrolledActionSheet>
      </OverlayHost>
    </SafeAreaProvider>,
  );
  // Uses two `act` calls, so that the new state is rendered and its effects have run before the
  // clock moves on.
  const expand = (sheet: typeof first) => {
    act(() => sheet.current?.expand());
    act(() => jest.advanceTimersByTime(1000));
  };
  expand(first);
  expect(screen.getByText('Edit')).toBeTruthy();
  expand(second);
  expect(screen.queryByText('Edit')).toBeNull();
  // Nobody called `close` on the first sheet, so this call comes from the sheet itself.
  expect(onClose).toHaveBeenCalled();
  // Works only if `isOpen` went back to false when the second sheet opened. Otherwise, setting it
  // to true again would change nothing.
  expand(first);
  expect(screen.getByText('Edit')).toBeTruthy();
  expect(screen.queryByText('Pin')).toBeNull();
});

it.each([
  ['a text', 'a text'],
  [null, ''],
])('CopyItem copies %j as "%s"', (textToCopy, copied) => {
  // Must return a promise, because the row calls `catch` on the result.
  const copy = jest.spyOn(Clipboard, 'setStringAsync').mockResolvedValue(true);
  const onCopyEnd = jest.fn();
  render(<ActionSheet.CopyItem textToCopy={textToCopy} onCopyEnd={onCopyEnd} />);
  fireEvent.press(screen.getByText('Copy'));
  expect(copy).toHaveBeenLastCalledWith(copied);
  // The callback gets the original value, so null stays null here although the clipboard gets an
  // empty string.
  expect(onCopyEnd).toHaveBeenCalledWith(textToCopy);
});
