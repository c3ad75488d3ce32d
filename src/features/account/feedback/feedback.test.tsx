/*
 * Exercises the feedback form against a demo backend. The first test opens it through navigation,
 * with and without a type, and submits it three times: empty, rejected, then accepted. Each step
 * builds on what the one before left behind, namely the unused fault and the typed text, so their
 * order matters. The second test renders the screen alone and unmounts it between visits to see
 * which draft comes back.
 */
import {useNavigation} from '@react-navigation/native';
import {fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';

import {FeedbackType} from './feedbackType';
import {SendFeedbackScreen} from './SendFeedbackScreen';

const Stack = createStack();

const submit = () => userEvent.press(screen.getByRole('button', {name: 'Submit'}));

it.each([
  [undefined, 'appFeedback', /telling us how we’re doing/],
  [
    {feedbackType: FeedbackType.BetaTrainingTrackerFeedback},
    'betaTrainingTrackerFeedback',
    /thoughts on the Training tracker/,
  ],
])(
  'opened with %j, sends feedback of type %s and keeps the text until it’s sent',
  async (params, type, introduction) => {
    jest.spyOn(console, 'warn').mockImplementation();
    const backend = createDemoBackend();
    // With times: 1 only the first create request fails, so a later submit of the same text can
    // succeed.
    backend.faults.add({match: 'ClientFeedbackCreate', message: 'No', times: 1});
    const Start = () => {
      const navigation = useNavigation();
      return <Text onPress={() => navigation.navigate('SendFeedbackScreen', params)}>Open</Text>;
    };
    const Screens = () => (
      <Stack.Navigator>
        <Stack.Screen name="Start" component={Start} />
        <Stack.Screen name="SendFeedbackScreen" component={SendFeedbackScreen} />
      </Stack.Navigator>
    );
    await renderScreen(Screens, {backend});
    await userEvent.press(await screen.findByText('Open'));
    expect(await screen.findByText(introduction)).toBeVisible();

    await submit();
    expect(await screen.findByText('Required field')).toBeVisible();
    // The fault is still waiting, which shows that the empty form was stopped before a create
    // request went out.
    expect(backend.faults.list).toHaveLength(1);

    // The spaces at both ends are deliberate: the text has to reach the store exactly as typed,
    // without trimming.
    await userEvent.type(screen.getByPlaceholderText('Write here...'), ' More colours ');
    await submit();
    expect(await screen.findByText(/Something went wrong/)).toBeVisible();
    expect(screen.getByDisplayValue(' More colours ')).toBeVisible();

    await submit();
    expect(await screen.findByText('Thank you for your feedback')).toBeVisible();
    // The introduction belongs to the form, so its absence shows that the form has closed after
    // sending.
    await waitFor(() => expect(screen.queryByText(introduction)).toBeNull());
    expect(backend.store('EU').feedback).toEqual([expect.objectContaining({type, text: ' More colours '})]);
  },
);

it('restores the draft after a restart, separately for each type', async () => {
  const open = async (feedbackType: FeedbackType) => {
    await renderScreen(SendFeedbackScreen, {params: {feedbackType}});
    return screen.findByPlaceholderText('Write here...');
  };
  fireEvent.changeText(await open(FeedbackType.AppFeedback), 'More colours');
  screen.unmount();
  // The other type has to start empty. A draft shared between the types would show up here.
  expect(await open(FeedbackType.BetaTrainingTrackerFeedback)).toHaveDisplayValue('');
  screen.unmount();
  expect(await open(FeedbackType.AppFeedback)).toHaveDisplayValue('More colours');
});
