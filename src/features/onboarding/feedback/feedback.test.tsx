/*
 * Runs the real widget and screen in a stack against the demo backend, to cover a form that is
 * closed and reopened while its request is in flight.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {FeedbackScreen} from './FeedbackScreen';
import {FeedbackWidget} from './widget/FeedbackWidget';

const account = 'bootcamp@demo.test';
const Stack = createStack();
const Screens = () => (
  <Stack.Navigator>
    <Stack.Screen name="Today" component={FeedbackWidget} />
    <Stack.Screen name="FeedbackScreen" component={FeedbackScreen} />
  </Stack.Navigator>
);

it('sends the answers once if the form is reopened during the request', async () => {
  const backend = createDemoBackend();
  const {responses} = getDemoClient(backend, account);
  const before = responses.length;
  await renderScreen(Screens, {backend, account});
  await press('Rate');
  await userEvent.press(screen.getByRole('radio', {name: '4'}));
  await press('Continue');
  // Must be added before submitting. The delay keeps the request open long enough to reopen the
  // form.
  backend.faults.add({match: 'SubmitFeedback', delay: 1000, times: 1});
  const field = screen.getByPlaceholderText('Type your answer here');
  await userEvent.type(field, 'Fine');
  await press('Submit');
  // Typed during the wait before sending, when the field is already locked.
  await userEvent.type(field, ', but my knee hurts');
  expect(field).toHaveDisplayValue('Fine');
  // An empty list shows that the request has reached the backend. It is sent only after 1500 ms,
  // hence the longer timeout.
  await waitFor(() => expect(backend.faults.list).toHaveLength(0), {timeout: 3000});
  act(() => navigationRef.goBack());

  await press('Rate');
  expect(screen.getByRole('radio', {name: '4'})).toBeChecked();
  expect(screen.queryByRole('button', {name: 'Continue', disabled: false})).toBeNull();
  await press('Close');
  expect(navigationRef.getCurrentRoute()?.name).toBe('Today');
  // The reopened form waited for the pending request instead of sending its own.
  expect(responses).toHaveLength(before + 1);
});
