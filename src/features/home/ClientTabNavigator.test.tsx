/*
 * Renders the tab navigator against a demo backend and checks which tabs appear, what they are
 * called, how they recover from a failed load and when they carry a badge. openTabs does the
 * common setup: it configures all tabs, lets the test change the data and only then renders.
 * Several badge tests first remove all new content, so that just the cause under test can light
 * the badge. Tests that expect no badge from the start wait for the queries first, or they would
 * pass merely because nothing had loaded.
 */
import {act, screen, userEvent, within} from '@testing-library/react-native';

import {ProfileAppNavigationTabName, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ClientTabNavigator} from '.';

/**
 * Derived from the demo backend and from createDocumentKey, so that a change of their shapes shows
 * up here as a type error.
 */
type Store = ReturnType<ReturnType<typeof createDemoBackend>['store']>;
type Client = Store['clients'][number];
type ReadableDocument = Parameters<typeof createDocumentKey>[0];

const {Today, Communication, Activities, Nutrition, You} = ProfileAppNavigationTabName;
const {CalendarStrip, WorkoutPlan, MealPlan, LibraryTab, BenefitsTab} = ProfileAppWidgetName;

/** Every tab, with the widgets that can cause its badge. */
const allTabs = [
  {name: Today, children: [{name: CalendarStrip}]},
  {name: Communication, children: []},
  {name: Activities, children: [{name: WorkoutPlan}]},
  {name: Nutrition, children: [{name: MealPlan}]},
  {name: You, children: [{name: LibraryTab}, {name: BenefitsTab}]},
];

/**
 * The change callback runs after the default tabs are set and before rendering, so it can replace
 * them, and the first queries already see its data. A different Screen lets a test wrap the
 * navigator. Resolves to the tab buttons in the order shown.
 */
async function openTabs(change: (client: Client, store: Store) => void = () => undefined, Screen = ClientTabNavigator) {
  const backend = createDemoBackend();
  const store = backend.store();
  const client = getDemoClient(backend);
  client.profile.app = {navigationTabs: allTabs};
  change(client, store);
  await renderScreen(Screen, {backend, leadsTo: ['MembershipScreen', 'ChatScreen']});
  return screen.findAllByRole('tab');
}

/** Waits for the tabs' queries. */
const settle = () => waitMs(300);

/**
 * Matches a part of the accessible name, so the tab is found even if its name contains more than
 * the title.
 */
const tab = (name: string) => screen.getByRole('tab', {name: new RegExp(name)});

it('shows each configured tab once, in a fixed order', async () => {
  const tabs = await openTabs(({profile}) => {
    // You comes first and twice, so the expected result proves both the fixed order and the
    // removal of duplicates.
    profile.app = {navigationTabs: [You, Today, You].map(name => ({name, children: []}))};
  });
  expect(tabs.map(one => within(one).getByText(/./).props.children)).toEqual(['Today', 'You']);
  expect(screen.getByText('Hey Maja!')).toBeVisible();
});

it.each([
  [true, 'Chat'],
  [false, 'Groups'],
])('with chatEnabled %s, the second tab is "%s"', async (chatEnabled, title) => {
  const tabs = await openTabs(({profile}) => {
    profile.settings!.chatEnabled = chatEnabled;
  });
  expect(within(tabs[1]!).getByText(title)).toBeOnTheScreen();
});

it('keeps the selected day while another tab is open', async () => {
  await openTabs();
  // Takes the first unselected button as the other day. The same element is checked again at the
  // end, so it must stay mounted while the You tab is open.
  const [otherDay] = screen.getAllByRole('button', {selected: false});
  await userEvent.press(otherDay!);
  await userEvent.press(tab('You'));
  // Waits for the content of the You tab, so that the switch has really happened before the test
  // goes back.
  expect(await screen.findByRole('button', {name: 'Settings'})).toBeVisible();
  await userEvent.press(tab('Today'));
  expect(otherDay).toBeSelected();
});

it('asks for push notifications after a login', async () => {
  jest.spyOn(console, 'warn').mockImplementation(); // warns about functions in route parameters
  // Renders directly rather than with openTabs, whose list of reachable screens doesn't include
  // PushPermissionsScreen.
  await renderScreen(ClientTabNavigator, {leadsTo: ['PushPermissionsScreen']});
  expect(await screen.findByText(/^PushPermissionsScreen/)).toBeVisible();
});

it.each(['Today', 'You'])(
  'shows a retry button on %s if the tab configuration failed to load on the first start',
  async name => {
    // Empties the persistent store, so that no tab configuration from an earlier start can stand
    // in for the one that fails to load.
    keyValueStore.remove(...keyValueStore.keys());
    const backend = createDemoBackend();
    backend.faults.add({match: 'useProfile_Settings', field: 'navigationTabs.children'});
    // With the permission already granted, the request for it doesn't get in the way of the tabs.
    jest.spyOn(notifications, 'getPermission').mockResolvedValue({status: 'granted', granted: true});
    await renderScreen(ClientTabNavigator, {backend});
    await userEvent.press(await screen.findByRole('tab', {name: new RegExp(name)}));
    const retry = await screen.findByRole('button', {name: 'Try again'});
    // The fault must be gone before the press, or the retry would fail as well.
    backend.faults.clear();
    await userEvent.press(retry);
    expect(await screen.findByText(name === 'You' ? 'Progress' : 'Things to do')).toBeVisible();
    expect(screen.queryByText('Try again')).toBeNull();
  },
);

describe('the badge of a tab', () => {
  /** Removes everything that causes a badge on the You tab. */
  function removeNewContent(client: Client, {coaches}: Store) {
    client.files = [];
    client.lessons = [];
    // Both flags are set to false rather than left out. The case "a new benefit" below omits
    // coachBenefits and expects a badge, so an absent flag counts as enabled.
    for (const coach of coaches) coach.featureFlagMap = {coachBenefits: false, coachReferral: false};
  }

  // Each function returns the documents to mark as read. Their keys must equal those the app
  // builds for the same content, so the fields matter: plans have no creation date but a version
  // id, while meal plans use their publication date.
  it.each<[string, (client: Client, store: Store) => ReadableDocument[]]>([
    [
      'Activities',
      (_client, {plans}) =>
        plans.map(({latestPublishedVersion: version}) => ({
          id: version!.id!,
          createdAt: null,
          latestUniquePlanVersionId: version!.uniquePlanVersionId,
        })),
    ],
    ['Nutrition', (_client, {mealPlan}) => [{id: mealPlan.id!, createdAt: mealPlan.publishedAt!}]],
    ['You', ({files}) => files.map(({id, createdAt}) => ({id: id!, createdAt: createdAt!}))],
  ])('disappears from %s once everything new there was opened', async (name, getDocuments) => {
    // Assigned during setup. The press handler reads the variable only when pressed, so it sees
    // the final list.
    let documents: ReadableDocument[] = [];
    function Screen() {
      // The hook needs the providers around the rendered screen, so the button that marks the
      // documents sits next to the navigator instead of the test calling the context itself.
      const {markDocumentAsRead} = useStorageContext();
      return (
        <>
          <ClientTabNavigator />
          <Text onPress={() => documents.forEach(document => markDocumentAsRead(createDocumentKey(document)))}>
            Open all
          </Text>
        </>
      );
    }
    await openTabs((client, store) => {
      // Taken before removeNewContent assigns an empty list, so that the You case can put the
      // files back.
      const {files} = client;
      removeNewContent(client, store);
      if (name === 'You') client.files = files;
      documents = getDocuments(client, store);
    }, Screen);
    // The badge has to appear first, otherwise its absence after the press would prove nothing.
    expect(await within(tab(name)).findByLabelText('New')).toBeVisible();
    await userEvent.press(screen.getByText('Open all'));
    expect(within(tab(name)).queryByLabelText('New')).toBeNull();
  });

  it.each<[string, (client: Client, store: Store) => void]>([
    [
      'a failed payment',
      client => {
        client.subscription!.status = 'past_due';
      },
    ],
    [
      'an unseen lesson',
      (client, {clients}) => {
        client.lessons = clients.flatMap(({lessons}) => lessons).filter(lesson => !lesson.viewedAt);
      },
    ],
    [
      'a new benefit',
      (_client, {coaches}) => {
        for (const coach of coaches) coach.featureFlagMap = {coachReferral: false};
      },
    ],
  ])('appears on You for %s', async (_, cause) => {
    await openTabs((client, store) => {
      removeNewContent(client, store);
      cause(client, store);
    });
    expect(await within(tab('You')).findByLabelText('New')).toBeVisible();
  });

  // The last column is the number of badges expected on the Chat tab.
  it.each<[string, {isRead?: boolean; hasPosts?: boolean; hidesGroups?: boolean}, number]>([
    ['an unread message', {}, 1],
    ['a read message', {isRead: true}, 0],
    ['a post in a group', {isRead: true, hasPosts: true}, 1],
    ['a post in a hidden group', {isRead: true, hasPosts: true, hidesGroups: true}, 0],
  ])('on Chat after %s', async (_, {isRead, hasPosts, hidesGroups}, dots) => {
    await openTabs((client, store) => {
      const readAt = isRead ? '2026-03-01T08:00:00Z' : null;
      // Keeps a single message, from the coach and without a reaction, so that readAt alone
      // decides whether it counts as unread.
      client.messages = client.messages
        .slice(0, 1)
        .map(message => ({...message, isFromCoach: true, readAt, reaction: null}));
      // Without any groups, only the message can cause a badge.
      if (!hasPosts) store.groups.length = 0;
      for (const coach of store.coaches) coach.featureFlagMap = {hideClientGroupsMobile: hidesGroups ?? false};
    });
    await settle();
    expect(within(tab('Chat')).queryAllByLabelText('New')).toHaveLength(dots);
  });

  it('appears when a notification announces a new lesson, but not for lessons that aren’t displayed', async () => {
    // Collects the app's listeners, so that the test can announce a notification itself.
    const listeners: (() => void)[] = [];
    jest.spyOn(notifications, 'onReceived').mockImplementation(listener => {
      listeners.push(() => listener({}));
      return () => undefined;
    });
    let lessons: Client['lessons'] = [];
    let readable: Client['lessons'] = [];
    await openTabs((client, store) => {
      const isNew = ({viewedAt}: Client['lessons'][number]) => !viewedAt;
      // Relies on the order of the demo data: the first unseen lesson is one that the app
      // displays, the last one isn't. At least two are needed.
      const [first, ...others] = client.lessons.filter(isNew);
      removeNewContent(client, store);
      readable = [first!];
      // Both names refer to the same array, so the push below changes what the backend returns.
      lessons = client.lessons = [others.at(-1)!];
    });
    await settle();
    expect(within(tab('You')).queryByLabelText('New')).toBeNull();
    lessons.push(...readable);
    // The listeners are called from outside React, so act lets the resulting updates finish before
    // the next check.
    act(() => listeners.forEach(notify => notify()));
    expect(await within(tab('You')).findByLabelText('New')).toBeVisible();
  });

  it('doesn’t appear if the tab lacks the widget for the new content', async () => {
    // The new content stays in the demo data. Only the widgets are taken from the tabs.
    await openTabs(({profile}) => {
      profile.app = {navigationTabs: allTabs.map(({name}) => ({name, children: []}))};
    });
    await settle();
    for (const name of ['Activities', 'Nutrition', 'You']) expect(within(tab(name)).queryByLabelText('New')).toBeNull();
  });
});
