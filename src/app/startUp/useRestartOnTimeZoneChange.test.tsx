/*
 * Runs `useRestartOnTimeZoneChange` inside a real tab navigator and drives it through app state
 * changes and navigation. The time zone check and the reload are spied on, so a test decides
 * whether the zone is outdated and sees a restart only as a call to `reload`. Nearly every case
 * goes through `returnToApp`, then waits either for that call or until the hook's delay has passed
 * without one.
 */
import {CommonActions} from '@react-navigation/native';
import {act, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {timeZone} from '@/platform/timeZone';
import {updateService} from '@/platform/updateService';
import {useSave} from '@/shared/form';
import {Tabs} from '@/shared/navigation/tabs';
import {Dialog, overlayStack} from '@/ui';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

import {useRestartOnTimeZoneChange} from './useRestartOnTimeZoneChange';

const isOutdated = jest.spyOn(timeZone, 'isOutdated');
const reload = jest.spyOn(updateService, 'reload').mockResolvedValue();

const EmptyScreen = () => null;
let save: ReturnType<typeof useSave>['save'];

function Screen() {
  useRestartOnTimeZoneChange();
  ({save} = useSave({module: 'Test'}));
  return (
    <Tabs.Navigator>
      <Tabs.Screen name="TodayScreen" component={EmptyScreen} />
      <Tabs.Screen name="ActivitiesScreen" component={EmptyScreen} />
    </Tabs.Navigator>
  );
}

const open = (name: string) => navigationRef.dispatch(CommonActions.navigate(name));
/**
 * Waits 100 ms longer than the hook's 600 ms delay. If that delay grew beyond 700 ms, the checks
 * that no reload happened would run too early and prove nothing.
 */
const waitForRestart = () => act(() => new Promise(resolve => setTimeout(resolve, 700)));
/** `tap` simulates a tapped notification, which opens its screen before the app is active. */
const returnToApp = (tap?: () => void) => {
  // The hook remembers the current tab at this moment, so a tap that follows can make the tab
  // differ from the remembered one.
  setAppState('background');
  if (tap) act(tap);
  setAppState('active');
};

/** Each test starts on the first screen, after the time zone has changed. */
beforeEach(async () => {
  isOutdated.mockReturnValue(false);
  reload.mockClear();
  await renderScreen(Screen, {leadsTo: ['OtherScreen']});
  const root = navigationRef.getRootState()!;
  // Keeps a single root route, because the hook treats any other number as busy and would not
  // restart.
  const firstScreen = CommonActions.reset({...root, index: 0, routes: root.routes.slice(-1)});
  act(() => navigationRef.dispatch({...firstScreen, target: root.key}));
  // This return, with the time zone still unchanged, must not restart. It also replaces the tab
  // that the hook's module variable kept from the previous test.
  returnToApp();
  await waitForRestart();
  expect(reload).not.toHaveBeenCalled();
  isOutdated.mockReturnValue(true);
});

it.each(['TodayScreen', 'ActivitiesScreen'])('restarts the app when the user returns to %s', async tab => {
  act(() => open(tab));
  returnToApp();
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
});

it.each([
  ['opens another screen', () => open('OtherScreen'), () => navigationRef.goBack()],
  ['switches tabs', () => open('ActivitiesScreen'), () => open('TodayScreen')],
  [
    'has a dialog open',
    () => Dialog.show({title: 'Really?', cancelLabel: 'No', onSubmit: jest.fn()}),
    () => overlayStack.dismissAll(),
  ],
])('if the user %s, doesn’t restart until they return the next time', async (_, start, end) => {
  returnToApp();
  // Runs within the 600 ms after the return, so the hook's timer finds the user busy or on another
  // tab.
  act(() => {
    start();
  });
  await waitForRestart();
  act(() => {
    end();
  });
  // Ending the activity is not enough: the timer has already run out, and only another return
  // starts a new one.
  await waitForRestart();
  expect(reload).not.toHaveBeenCalled();
  returnToApp();
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
});

it('doesn’t restart if a tapped notification has opened another tab', async () => {
  returnToApp(() => open('ActivitiesScreen'));
  await waitForRestart();
  expect(reload).not.toHaveBeenCalled();
});

it('doesn’t restart while a save is pending', async () => {
  // The promise stays open until `end` is called, so the save outlasts the restart delay.
  let end: (answer: unknown) => void;
  act(() => void save(() => new Promise(resolve => (end = resolve))));
  returnToApp();
  await waitForRestart();
  expect(reload).not.toHaveBeenCalled();
  await act(async () => end(undefined));
  returnToApp();
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
});
