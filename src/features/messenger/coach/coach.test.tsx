/*
 * Checks pending lessons, AI suggestions and the AI consent dialog on rendered chat screens that
 * talk to a demo backend. Each test creates its own backend, presses buttons as a user would, and
 * then compares the screen with the backend's store. Faults added to the backend make a named
 * operation fail, lose its response or answer late.
 */
import {fireEvent, screen, waitFor} from '@testing-library/react-native';

import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ChatConversationScreen} from '../conversation/ChatConversationScreen';
import {ChatScreen} from '../conversation/ChatScreen';

/**
 * Runs prepare before rendering, so that its changes are part of the first data the screen loads.
 * The returned client is the object in the backend's store, so tests can read the server's state
 * from it and also change it.
 */
async function openAsCoach(prepare: (backend: ReturnType<typeof createDemoBackend>) => void = () => {}) {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  prepare(backend);
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  return {backend, client};
}

describe('pending lesson', () => {
  // Filters the messages at the time of the call, so a count taken before an action can be
  // compared with one taken after it.
  const getLessons = (client: {messages: {type?: string | null}[]}) =>
    client.messages.filter(({type}) => type === 'lessonLink');

  it('sends the lesson once if the response is lost, and shows it in the chat', async () => {
    const {backend, client} = await openAsCoach();
    const before = getLessons(client).length;
    // Status 0 stands for a lost response: the lesson still has to arrive, as the count below
    // shows.
    backend.faults.add({match: 'ChatListPendingLessonAlertsSend', status: 0, times: 1});
    const send = await screen.findByRole('button', {name: 'Send now'});
    // Both presses happen without waiting in between, so the second one comes while the first
    // request is still open.
    fireEvent.press(send);
    fireEvent.press(send);
    expect(await screen.findByText('Eating out without stress')).toBeVisible();
    expect(screen.queryByText(/Pending message from flow/)).toBeNull();
    expect(getLessons(client)).toHaveLength(before + 1);
  });

  // The last column is the number of "No longer available" messages. Pressing "Send now" on a
  // cancelled lesson contradicts the stored state and gives 1; pressing "Don't send" on it asks
  // for what is already true and gives 0.
  it.each([
    ['Send now', 'received', 0],
    ['Send now', 'cancelled', 1],
    ["Don't send", 'received', 1],
    ["Don't send", 'cancelled', 0],
  ] as const)(
    '"%s" has no effect if another coach has already set the lesson to "%s"',
    async (button, state, toastCount) => {
      const {client} = await openAsCoach();
      await screen.findByRole('button', {name: button});
      const before = getLessons(client).length;
      // Changed behind the screen's back, after the button has appeared, so the screen still
      // offers a choice that is out of date.
      client.lessonLogs[0]!.state = state;
      await press(button);
      await waitFor(() => expect(screen.queryAllByText('No longer available')).toHaveLength(toastCount));
      await waitFor(() => expect(screen.queryByText(/Pending message from flow/)).toBeNull());
      expect(getLessons(client)).toHaveLength(before);
      expect(client.lessonLogs[0]!.state).toBe(state);
    },
  );

  it('shows the pending lesson again if cancelling it fails', async () => {
    const {backend, client} = await openAsCoach();
    await screen.findByText(/Pending message from flow/);
    // The delay of 200 ms leaves time to see that the alert is hidden at once, before the failure
    // brings it back.
    backend.faults.add({match: 'ChatListPendingLessonAlertsCancel', message: 'broken', delay: 200, times: 1});
    await press("Don't send");
    expect(screen.queryByText(/Pending message from flow/)).toBeNull();
    expect(await screen.findByText(/Pending message from flow/)).toBeVisible();
    await press("Don't send");
    await waitFor(() => expect(client.lessonLogs[0]!.state).toBe('cancelled'));
    expect(screen.queryByText(/Pending message from flow/)).toBeNull();
  });
});

describe('AI suggestion', () => {
  it('rates a suggestion, removes the rating and copies the text into the message field', async () => {
    const {client} = await openAsCoach();
    await press('New smart suggestion');
    // Looks the suggestion up on each call, because the rating changes on the server after the
    // press.
    const getRating = () => client.suggestions[0]!.rating;
    await press('Thumbs down');
    await waitFor(() => expect(getRating()).toBe('thumbsDown'));
    expect(screen.getByRole('button', {name: 'Regenerate'})).toBeVisible();
    await press('Thumbs down');
    await waitFor(() => expect(getRating()).toBeNull());
    await press('Copy');
    expect(screen.getByTestId('ChatTextInput')).toHaveProp('value', 'Great week, Maja! What helped you most?');
  });

  it('regenerates a suggestion once if the response is lost, then dismisses it', async () => {
    const {backend, client} = await openAsCoach();
    await press('New smart suggestion');
    backend.faults.add({match: 'ChatAiAssistant_Regenerate', status: 0, times: 1});
    await press('More');
    await press('Regenerate');
    expect(await screen.findByText('Maja, what are you most proud of this week?')).toBeVisible();
    // Read after the new text has appeared, so this is the id of the replacement and not of the
    // suggestion first opened.
    const {id} = client.suggestions[0]!;
    await press('More');
    await press('Dismiss');
    await waitFor(() => expect(screen.queryByText('New smart suggestion')).toBeNull());
    expect(client.suggestions.some(suggestion => suggestion.id === id)).toBe(false);
  });

  it('shows no error if a suggestion is dismissed while it is being regenerated', async () => {
    const {backend, client} = await openAsCoach();
    await press('New smart suggestion');
    // The regeneration fails only after 1500 ms, which leaves time to dismiss the suggestion
    // first. The wait of 1600 ms below then outlasts the failure, so an error message would have
    // appeared by the time it is looked for.
    backend.faults.add({match: 'ChatAiAssistant_Regenerate', delay: 1500, message: 'broken', times: 1});
    await press('More');
    await press('Regenerate');
    await press('More');
    await press('Dismiss');
    await waitFor(() => expect(screen.queryByText('New smart suggestion')).toBeNull());
    await waitMs(1600);
    expect(screen.queryByText('Something went wrong')).toBeNull();
    expect(screen.queryByRole('button', {name: 'More'})).toBeNull();
    expect(client.suggestions).toHaveLength(1);
  });

  it('has no "Copy" button for a digest', async () => {
    // Removes the first suggestion so that the digest behind it is the one shown.
    await openAsCoach(backend => void backend.store().clients[0]!.suggestions.shift());
    await press('New check-in digest');
    expect(screen.getByText(/weight down 0.5 kg/)).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Copy'})).toBeNull();
  });
});

describe('AI consent dialog', () => {
  // Finds the client by the same trait as the account used below, and reads the saved status
  // afresh on each call.
  const getStatus = (backend: ReturnType<typeof createDemoBackend>) =>
    backend.store().clients.find(({isWithoutGroups}) => isWithoutGroups)!.profile.settings!.chatAISuggestionsStatus;

  it('closes if saving the consent fails', async () => {
    const backend = createDemoBackend();
    await renderScreen(ChatScreen, {backend, account: 'no-groups@demo.test', leadsTo: ['SettingsScreen']});
    backend.faults.add({match: 'ChatAISuggestionsConsentDialog_UPDATE_PROFILE_SETTINGS', message: 'broken', times: 1});
    await press('Settings');
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    await waitFor(() => expect(screen.queryByText('Coaching with AI')).toBeNull());
    // A failed save must not lead on to the settings either, and the status stays as it was.
    expect(screen.queryByText(/SettingsScreen/)).toBeNull();
    expect(getStatus(backend)).toBe('pending');
  });

  it('also saves the consent when the client opens the settings', async () => {
    const backend = createDemoBackend();
    await renderScreen(ChatScreen, {backend, account: 'no-groups@demo.test', leadsTo: ['SettingsScreen']});
    await press('Settings');
    expect(await screen.findByText(/SettingsScreen/)).toBeVisible();
    expect(getStatus(backend)).toBe('accepted');
  });
});
