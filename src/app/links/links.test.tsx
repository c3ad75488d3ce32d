/*
 * Mounts the deep link hook in a small screen on top of the demo backend and plays the platform's
 * part. Spies on the two platform entry points hold the callbacks that the hook registers, and
 * `openLink` and `tap` call the latest of them. `openApp` therefore has to run first in a test,
 * since nothing is registered before `Home` mounts. The results are read from the text on screen,
 * the navigation state and the bodies passed to `fetch`.
 */
import {act, screen, waitFor} from '@testing-library/react-native';

import {useUser} from '@/core/login/UserContext';
import {navigationRef} from '@/core/navigation';
import {appLinks} from '@/platform/appLinks';
import {notifications} from '@/platform/notifications';
import {Dialog, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {useDeepLinkHandler} from './useDeepLinkHandler';

const listen = jest.spyOn(appLinks, 'listen');
const onTapped = jest.spyOn(notifications, 'onTapped');

/**
 * The hook listens again whenever its callback changes, so only the last call holds the current
 * one. The async `act` lets the promises that the link starts move on before the test continues.
 */
const openLink = (link: string) => act(async () => listen.mock.lastCall?.[0](link));
const tap = (data: object) => act(async () => onTapped.mock.lastCall?.[1]({...data}));

function Home() {
  useDeepLinkHandler(true);
  // Showing the role makes a changed login visible: "Home of a Client" turns into "Home of a
  // Coach".
  const {role} = useUser();
  return <Text>{`Home of a ${role}`}</Text>;
}

async function openApp(account: string | null, leadsTo: string[] = []) {
  const backend = createDemoBackend();
  await renderScreen(Home, {account, backend, leadsTo});
  // Spying begins after `renderScreen` has resolved, so that `wasSent` is about what the link or
  // tap triggers.
  const sent = jest.spyOn(globalThis, 'fetch');
  // Searches the request body as plain text. A request without a body becomes the string
  // "undefined", which contains none of the names the tests look for.
  const wasSent = (operation: string) => sent.mock.calls.some(([, init]) => String(init?.body).includes(operation));
  const store = backend.store();
  // The host `auth` is what makes the handler treat the link as a login link. The token comes from
  // the store of this test's own backend, which has to recognize it later.
  const createLink = (email: string) =>
    `vexia://auth?access_token=${store.createAccessToken(store.accounts.find(one => one.email === email)!)}&region=EU`;
  return {wasSent, createLink};
}

describe('message from a client', () => {
  // Read while the suite is being collected, before a test has its own backend.
  const clientProfileId = createDemoBackend().store().clients[0]!.id;
  const message = {type: 'newClientMessage', clientProfileId};
  const link = `vexia://?${new URLSearchParams(message).toString()}`;

  // Only the first row expects the mutation. The second changes the source and the third the role,
  // so each condition is tested by itself.
  it.each([
    ['a notification marks the messages as read for a coach', 'coach@demo.test', () => tap(message), true],
    ['a link doesn’t mark the messages as read', 'coach@demo.test', () => openLink(link), false],
    ['a notification doesn’t mark the messages as read for a client', 'client@demo.test', () => tap(message), false],
  ])('%s', async (_, account, open, isMarked) => {
    const {wasSent} = await openApp(account, ['ChatConversationScreen']);
    await open();
    expect(
      await screen.findByText(new RegExp(`^ChatConversationScreen {"profileId":"${clientProfileId}"`)),
    ).toBeVisible();
    // The action opens the screen first and starts the mutation after that, so the request can
    // still be on its way when the chat is visible.
    await waitFor(() => expect(wasSent('ClientListMessagesRead')).toBe(isMarked));
  });
});

it('ignores a notification if the user has no such screen', async () => {
  // React Navigation logs an error in development if no navigator handles a `navigate` action.
  // `openScreen` looks for the route name before it dispatches, so nothing may be logged here.
  const log = jest.spyOn(console, 'error');
  await openApp('client@demo.test');
  await tap({type: 'newLead', leadId: 'l'});
  expect(screen.getByText('Home of a Client')).toBeVisible();
  expect(log).not.toHaveBeenCalled();
});

describe('notification while the user is busy', () => {
  const task = {type: 'clientPlannerTask', taskId: 't'};
  const isInFront = (name: string) => navigationRef.getCurrentRoute()?.name === name;

  it('waits until the recording screen is closed, then opens only the last of several screens', async () => {
    await openApp('client@demo.test', ['GPSActivityTrackerScreen', 'CheckInScreen', 'PlannerTaskDetailScreen']);
    // This screen is on the list of uninterruptible ones, so both actions below have to wait in
    // `prepareToNavigate`.
    act(() => navigationRef.navigate('GPSActivityTrackerScreen', {type: 'running'}));
    await tap({type: 'measurementReminder'});
    // Being the later one, this action replaces the reminder as the last action. When both waits
    // end, the reminder finds another action in its place and does nothing.
    await openLink(`vexia://?${new URLSearchParams(task).toString()}`);
    expect(isInFront('GPSActivityTrackerScreen')).toBe(true);

    act(() => navigationRef.goBack());
    await waitFor(() => expect(isInFront('PlannerTaskDetailScreen')).toBe(true));
    const names = navigationRef.getRootState()?.routes.map(({name}) => name);
    // The first two routes were there from the start. Any further entry besides the task would
    // mean that the reminder had opened its screen too.
    expect(names).toEqual(['ScreenBelow', 'TestedScreen', 'PlannerTaskDetailScreen']);
  });

  it('cancels an open dialog first', async () => {
    await openApp('client@demo.test', ['PlannerTaskDetailScreen']);
    const onCancel = jest.fn();
    // The handler dismisses overlays before it navigates. For the dialog's owner that has to count
    // as one cancellation.
    act(() => Dialog.show({title: 'Discard log?', cancelLabel: 'Cancel', onSubmit: jest.fn(), onCancel}));
    await tap(task);
    await waitFor(() => expect(isInFront('PlannerTaskDetailScreen')).toBe(true));
    expect(onCancel).toHaveBeenCalledTimes(1);
  });
});

it('ignores a malformed link', async () => {
  const log = jest.spyOn(console, 'warn').mockReturnValue();
  await openApp('client@demo.test');
  // Without a scheme or a base, `new URL` throws, so the link ends in the handler's `catch` and no
  // action is looked up.
  await openLink('//');
  expect(log).toHaveBeenCalledWith('Failed to parse deep link', expect.anything());
});

describe('magic link', () => {
  it('signs in without confirmation after a logout', async () => {
    const {createLink} = await openApp(null);
    await openLink(createLink('coach@demo.test'));
    expect(await screen.findByText('Home of a Coach')).toBeVisible();
  });

  it('asks for confirmation if a user is signed in', async () => {
    const {createLink, wasSent} = await openApp('client@demo.test');
    const link = createLink('coach@demo.test');
    await openLink(link);
    await press('Cancel');
    expect(wasSent('access-token')).toBe(false);
    expect(screen.getByText('Home of a Client')).toBeVisible();

    // Cancelling must not use up the link: opening it again has to bring back the question instead
    // of stopping at `isMagicLinkDone`.
    await openLink(link);
    await press('Log in');
    expect(await screen.findByText('Home of a Coach')).toBeVisible();
  });

  it('signs the user in only once if the link is opened several times', async () => {
    const {createLink} = await openApp('client@demo.test');
    const link = createLink('coach@demo.test');
    await openLink(link);
    await press('Log in');
    await openLink(link);
    expect(await screen.findByText('Home of a Coach')).toBeVisible();
    // The link was opened once right after confirming and now again after the login is complete.
    // Neither may leave an error or another question behind.
    await openLink(link);
    expect(screen.queryByText(/no longer works/)).toBeNull();
    expect(screen.queryByRole('button', {name: 'Log in'})).toBeNull();
  });

  it('blames the connection, not the link, if a Wi-Fi login page responds', async () => {
    const {createLink} = await openApp(null);
    const link = createLink('coach@demo.test');
    // Replaces just the next response with a web page. The request after it reaches the demo
    // backend again, so the same link can still sign in.
    jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response('<!DOCTYPE html><title>Hotel</title>'));
    await openLink(link);
    expect(await screen.findByText(/Could not reach the server/)).toBeVisible();
    await openLink(link);
    expect(await screen.findByText('Home of a Coach')).toBeVisible();
  });

  // The first row has a made-up token and ignores `createLink`, while the second has a real token
  // for a revoked account. They cover two branches of `getMessage`, and in both the client must
  // stay signed in after confirming.
  it.each([
    ['was used before', () => `vexia://auth?region=EU&access_token=${'x'.repeat(36)}`, /no longer works/],
    [
      'is for an account without access',
      (createLink: (email: string) => string) => createLink('revoked@demo.test'),
      /access/i,
    ],
  ])('keeps the current login and shows an error if the link %s', async (_, getLink, message) => {
    const {createLink} = await openApp('client@demo.test');
    await openLink(getLink(createLink));
    await press('Log in');
    expect(await screen.findByText(message)).toBeVisible();
    expect(screen.getByText('Home of a Client')).toBeVisible();
  });
});
