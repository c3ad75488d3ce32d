/*
 * Leaves a screen that reports unsaved changes and follows the dialog to its end, either by
 * pressing “Discard” or by saving while it is open. The results are read from the navigation
 * state, because the screen itself draws nothing.
 */
import {StackActions} from '@react-navigation/native';
import {act, screen, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import {navigationRef} from '@/core/navigation';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {useConfirmDiscard} from './useConfirmDiscard';

let save = () => undefined as void;

function LogScreen() {
  const [isSaved, setIsSaved] = useState(false);
  save = () => setIsSaved(true);
  useConfirmDiscard(!isSaved);
  return null;
}

it.each([
  ['continues the navigation after “Discard”', [], ['ScreenBelow']],
  [
    'closes only its own screen after “Discard” if another one has opened on top',
    ['TaskScreen'],
    ['ScreenBelow', 'TaskScreen'],
  ],
])('%s', async (_, openedOnTop, remaining) => {
  await renderScreen(LogScreen, {account: null, leadsTo: ['TaskScreen']});
  act(() => navigationRef.goBack());
  // Runs after `goBack` has been held up by the dialog. With an empty list the top route is
  // unchanged and the original action continues; with TaskScreen pushed, only the route that asked
  // is removed, which leaves ScreenBelow and TaskScreen.
  for (const name of openedOnTop) act(() => navigationRef.dispatch(StackActions.push(name)));
  await press('Discard');
  expect(navigationRef.getRootState()?.routes.map(({name}) => name)).toEqual(remaining);
});

it('closes the dialog if the save succeeds in the meantime', async () => {
  await renderScreen(LogScreen, {account: null, leadsTo: ['TaskScreen']});
  act(() => navigationRef.goBack());
  await screen.findByText('Unsaved changes');
  act(() => save());
  await waitFor(() => expect(screen.queryByText('Unsaved changes')).toBeNull());
  // With `hasChanges` now false, going back is no longer held up and reaches the screen below
  // without a question.
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow');
});
