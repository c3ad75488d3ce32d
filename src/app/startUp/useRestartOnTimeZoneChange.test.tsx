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

const Nothing = () => null;
let save: ReturnType<typeof useSave>['save'];

function Screen() {
  useRestartOnTimeZoneChange();
  ({save} = useSave({module: 'Test'}));
  return (
    <Tabs.Navigator>
      <Tabs.Screen name="TodayScreen" component={Nothing} />
      <Tabs.Screen name="ActivitiesScreen" component={Nothing} />
    </Tabs.Navigator>
  );
}

const open = (name: string) => navigationRef.dispatch(CommonActions.navigate(name));
const pass = () => act(() => new Promise(resolve => setTimeout(resolve, 700)));
/** A tapped notification opens its screen first. */
const comeBack = (tap?: () => void) => {
  setAppState('background');
  if (tap) act(tap);
  setAppState('active');
};

/** The client is back on the app's first screen, in another time zone. */
beforeEach(async () => {
  isOutdated.mockReturnValue(false);
  reload.mockClear();
  await renderScreen(Screen, {leadsTo: ['OtherScreen']});
  const root = navigationRef.getRootState()!;
  const firstScreen = CommonActions.reset({...root, index: 0, routes: root.routes.slice(-1)});
  act(() => navigationRef.dispatch({...firstScreen, target: root.key}));
  comeBack();
  await pass();
  expect(reload).not.toHaveBeenCalled();
  isOutdated.mockReturnValue(true);
});

it.each(['TodayScreen', 'ActivitiesScreen'])('starts the app anew for who comes back to %s', async tab => {
  act(() => open(tab));
  comeBack();
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
});

it.each([
  ['another screen', () => open('OtherScreen'), () => navigationRef.goBack()],
  ['another tab', () => open('ActivitiesScreen'), () => open('TodayScreen')],
  [
    'a question',
    () => Dialog.show({title: 'Really?', cancelLabel: 'No', onSubmit: jest.fn()}),
    () => overlayStack.dismissAll(),
  ],
])('leaves who is at %s alone until the next time', async (_, begin, end) => {
  comeBack();
  act(() => {
    begin();
  });
  await pass();
  act(() => {
    end();
  });
  await pass();
  expect(reload).not.toHaveBeenCalled();
  comeBack();
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
});

it('stays on the tab that a tapped notification has opened', async () => {
  comeBack(() => open('ActivitiesScreen'));
  await pass();
  expect(reload).not.toHaveBeenCalled();
});

it('waits for what is being saved', async () => {
  let end: (answer: unknown) => void;
  act(() => void save(() => new Promise(resolve => (end = resolve))));
  comeBack();
  await pass();
  expect(reload).not.toHaveBeenCalled();
  await act(async () => end(undefined));
  comeBack();
  await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
});
