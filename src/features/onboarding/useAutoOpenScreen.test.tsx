import {useNavigation} from '@react-navigation/native';
import {act, screen} from '@testing-library/react-native';
import {useState} from 'react';

import {navigationRef} from '@/core/navigation';
import {Text} from '@/ui';
import {createStack} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {useAutoOpenScreen} from './useAutoOpenScreen';

const Stack = createStack();

let setIsWelcomeDue: (isDue: boolean) => void;

function Survey() {
  const navigation = useNavigation();
  useAutoOpenScreen(true, () => navigation.navigate('Survey' as never));
  return null;
}

/** Not known yet whether it's due. */
function Welcome() {
  const navigation = useNavigation();
  const [isWelcomeDue, setAnswer] = useState<boolean>();
  setIsWelcomeDue = setAnswer;
  useAutoOpenScreen(isWelcomeDue === true, () => navigation.navigate('Welcome' as never), {
    hasPriority: isWelcomeDue !== false,
  });
  return null;
}

const Tabs = () => (
  <>
    <Text>Tabs</Text>
    <Survey />
    <Welcome />
  </>
);
const SurveyScreen = () => <Text>How do you like it?</Text>;
const WelcomeScreen = () => <Text>Hello</Text>;
const App = () => (
  <Stack.Navigator>
    <Stack.Screen name="Tabs" component={Tabs} />
    <Stack.Screen name="Survey" component={SurveyScreen} />
    <Stack.Screen name="Welcome" component={WelcomeScreen} />
  </Stack.Navigator>
);

const currentScreen = () => navigationRef.getCurrentRoute()?.name;

it('opens screens one at a time, each once, starting with the one that has priority', async () => {
  await renderScreen(App);
  await screen.findByText('Tabs');
  await waitMs(1000);
  expect(currentScreen()).toBe('Tabs');

  act(() => setIsWelcomeDue(true));
  await waitMs(1500);
  expect(currentScreen()).toBe('Welcome');

  act(() => navigationRef.goBack());
  await waitMs(1000);
  expect(currentScreen()).toBe('Survey');

  act(() => navigationRef.goBack());
  await waitMs(1500);
  expect(currentScreen()).toBe('Tabs');
});

it('opens the next screen once the one with priority turns out not to be due', async () => {
  await renderScreen(App);
  await screen.findByText('Tabs');
  act(() => setIsWelcomeDue(false));
  await waitMs(1000);
  expect(currentScreen()).toBe('Survey');
});
