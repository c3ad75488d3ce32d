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

let learnOfWelcome: (isDue: boolean) => void;

function Survey() {
  const navigation = useNavigation();
  useAutoOpenScreen(true, () => navigation.navigate('Survey' as never));
  return null;
}

/** The server has yet to say whether it is due. */
function Welcome() {
  const navigation = useNavigation();
  const [answer, setAnswer] = useState<boolean>();
  learnOfWelcome = setAnswer;
  useAutoOpenScreen(answer === true, () => navigation.navigate('Welcome' as never), {hasPriority: answer !== false});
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

const shown = () => navigationRef.getCurrentRoute()?.name;

it('opens one screen after the other, the welcome first, and none twice', async () => {
  await renderScreen(App);
  await screen.findByText('Tabs');
  await waitMs(1000);
  expect(shown()).toBe('Tabs');

  act(() => learnOfWelcome(true));
  await waitMs(1500);
  expect(shown()).toBe('Welcome');

  act(() => navigationRef.goBack());
  await waitMs(1000);
  expect(shown()).toBe('Survey');

  act(() => navigationRef.goBack());
  await waitMs(1500);
  expect(shown()).toBe('Tabs');
});

it('keeps nobody waiting for a welcome that isn’t due', async () => {
  await renderScreen(App);
  await screen.findByText('Tabs');
  act(() => learnOfWelcome(false));
  await waitMs(1000);
  expect(shown()).toBe('Survey');
});
