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
  ['goes the way that was taken', [], ['ScreenBelow']],
  ['closes its own screen alone when another has opened above', ['TaskScreen'], ['ScreenBelow', 'TaskScreen']],
])('%s', async (_, openedMeanwhile, left) => {
  await renderScreen(LogScreen, {account: null, leadsTo: ['TaskScreen']});
  act(() => navigationRef.goBack());
  for (const name of openedMeanwhile) act(() => navigationRef.dispatch(StackActions.push(name)));
  await press('Discard');
  expect(navigationRef.getRootState()?.routes.map(({name}) => name)).toEqual(left);
});

it('takes the question back when the save arrives under it', async () => {
  await renderScreen(LogScreen, {account: null, leadsTo: ['TaskScreen']});
  act(() => navigationRef.goBack());
  await screen.findByText('Unsaved changes');
  act(() => save());
  await waitFor(() => expect(screen.queryByText('Unsaved changes')).toBeNull());
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow');
});
