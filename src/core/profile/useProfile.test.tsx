/*
 * Tests the profile from login to logout through the real `LoginProvider`, `useSetUser` and
 * GraphQL client, with only `fetch` replaced. Each test sets `profileResponse`, signs in with
 * `setUser` and waits until the profile has loaded. The rendered hook also records its states and
 * profile objects, so that tests can check what was shown in between and whether an object was
 * kept.
 */
import {gql} from '@apollo/client';
import {act, renderHook, waitFor} from '@testing-library/react-native';

import {currentLogin} from '@/core/graphql/currentLogin';
import {LoginProvider} from '@/core/login/LoginProvider';
import {resetAppConfig} from '@/core/login/resetAppConfig';
import {useSetUser} from '@/core/login/useSetUser';
import {TimeoutError} from '@/core/withTimeout';
import {i18n} from '@/i18n';
import {crashReports} from '@/platform/crashReports';

import {useProfile, useProfileApp} from './useProfile';

/**
 * One tab with a widget that has a widget of its own, so the tests can tell direct widgets from
 * deeper ones.
 */
const app = {
  __typename: 'ProfileApp',
  navigationTabs: [
    {
      __typename: 'ProfileAppNavigationTab',
      name: 'you',
      error: null,
      children: [
        {
          __typename: 'ProfileAppWidget',
          name: 'progressTab',
          error: null,
          children: [{__typename: 'ProfileAppWidget', name: 'weight', error: null}],
        },
      ],
    },
  ],
};

/** Required by the query, but irrelevant to these tests. */
const NULLS = {
  email: null,
  firstName: null,
  fullName: null,
  locale: null,
  country: null,
  requiredOnboarding: null,
  intercomUserHash: null,
  authUser: null,
  fitnessPackage: null,
  settings: null,
  clientPeriod: null,
  avatar: null,
  currency: null,
  featureFlagMap: null,
  theme: null,
  mobileBranding: null,
};

/**
 * A complete response. The settings are `null` without an error, which means that the account has
 * none, not that they failed to load.
 */
const defaultData = {
  me: {
    __typename: 'AccountProfile',
    ...NULLS,
    id: 'a',
    locale: 'de-DE',
    profile: {__typename: 'Profile', ...NULLS, id: 'p', app},
    coach: {__typename: 'Coach', ...NULLS, id: 'c', name: 'Ann'},
  },
};

/**
 * The body of the next answers to the profile query, or an `Error` to make the request itself
 * fail.
 */
let profileResponse: object;
globalThis.fetch = async (_url, options) => {
  if (profileResponse instanceof Error) throw profileResponse;
  // The body holds an array of operations, and the answers must be in the same order. Operations
  // other than the profile query, such as the token refreshes, get empty data.
  const batch = JSON.parse(String(options?.body)) as {operationName: string}[];
  const answers = batch.map(({operationName}) =>
    operationName === 'useProfile_Settings' ? profileResponse : {data: null},
  );
  return new Response(JSON.stringify(answers));
};

/** All rendered states, in order. */
let states: string[];
/**
 * Compares by identity, so a profile that was created again with equal contents counts as a second
 * one.
 */
const profiles = new Set<object>();

const renderProfile = () =>
  renderHook(
    () => {
      const profile = useProfile();
      profiles.add(profile);
      const state = `${profile.loaded ? 'loaded' : 'waiting'} ${profile.coachName}`;
      // Repeated renders of the same state are saved once, so the list doesn't depend on how often
      // React renders.
      if (states.at(-1) !== state) states.push(state);
      return {profile, tabs: useProfileApp(), ...useSetUser()};
    },
    {wrapper: LoginProvider},
  ).result;

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  await resetAppConfig();
  states = [];
  // Tests replace the response, so each one starts again from the complete data.
  profileResponse = {data: defaultData};
});

it('loads the profile after the login and switches to the account’s language', async () => {
  // The spy still calls the real method. A language that is already active isn't set again, so the
  // single call expected below requires that the app doesn't start in German.
  const changeLanguage = jest.spyOn(i18n, 'changeLanguage');
  const result = renderProfile();
  expect(result.current.profile).toMatchObject({loaded: false, coachId: ''});

  await act(() => result.current.setUser('token', 'c', 'Coach'));
  await waitFor(() => expect(result.current.profile).toMatchObject({loaded: true, coachName: 'Ann', profileId: 'p'}));
  expect(changeLanguage.mock.calls).toEqual([['de-DE']]);
  expect(i18n.language).toBe('de-DE');

  await act(() => result.current.setUser('UnAuthenticated', null, null));
  // No profile data is visible before the language has changed.
  expect(states).toEqual(['waiting ', 'loaded Ann', 'waiting ']);
});

it.each([
  ['sv', 'sv-SE'],
  ['en_US', 'en-US'],
  ['none at all!', 'da-DK'],
])('for an account with the locale "%s", the app uses %s', async (locale, language) => {
  // A known starting point: the invalid third locale passes only if the app stays in this
  // language.
  await i18n.changeLanguage('da-DK');
  profileResponse = {data: {me: {...defaultData.me, locale}}};
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Coach'));
  await waitFor(() => expect(result.current.profile.loaded).toBe(true));
  expect(i18n.language).toBe(language);
});

// A failed refetch isn't shown as an error while the coach and the required settings are there, so
// none of the values that the memoised profile depends on change.
it.each([
  ['returns the same data', {data: defaultData}],
  ['times out', new TimeoutError({})],
])('returns the same object if a refetch %s', async (_, next) => {
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Coach'));
  await waitFor(() => expect(result.current.profile.loaded).toBe(true));
  const {profile} = result.current;
  profiles.clear();
  profileResponse = next;
  // The refetch rejects after the timeout, and the test only cares about the rendered profile.
  await act(() => profile.refetch().catch(() => undefined));
  // Also holds if the refetch caused no render at all, because the set is then empty.
  expect([...profiles].every(one => one === profile)).toBe(true);
});

it('useProfileApp finds tabs and their direct widgets', async () => {
  const result = renderProfile();
  // Before the login, the default profile has no `app` and so no widgets.
  expect(result.current.tabs.hasWidget('progressTab')).toBe(false);
  await act(() => result.current.setUser('token', 'c', 'Client'));
  await waitFor(() => expect(result.current.tabs.navigationTabs).toHaveLength(1));
  const {getNavigationTabByName, hasWidget} = result.current.tabs;
  expect([getNavigationTabByName('you')?.name, getNavigationTabByName('today')]).toEqual(['you', undefined]);
  // "weight" is a child of "progressTab", not of the tab itself, so it isn't found.
  expect([hasWidget('progressTab'), hasWidget('weight')]).toEqual([true, false]);
});

it('ignores tabs that this version of the app doesn’t have', async () => {
  const tab = {...app.navigationTabs[0], name: 'shop'};
  const profile = {...defaultData.me.profile, app: {...app, navigationTabs: [tab]}};
  profileResponse = {data: {me: {...defaultData.me, profile}}};
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Client'));
  await waitFor(() => expect(result.current.profile.loaded).toBe(true));
  // Shows that the real profile is in use. The default one would have no tabs either.
  expect(result.current.profile.coachId).toBe('c');
  expect(result.current.tabs.navigationTabs).toEqual([]);
});

// Apollo stores the account once for all queries, so another query can change the coach that the
// profile query reads from the cache.
it('removes the coach only if the profile query returns none, not if another query does', async () => {
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Client'));
  await waitFor(() => expect(result.current.profile.coachName).toBe('Ann'));
  const me = {__typename: 'AccountProfile', id: 'a', firstName: 'Bo', coach: null};
  await act(async () => {
    const query = gql`
      query Other {
        me {
          id
          firstName
          coach {
            id
          }
        }
      }
    `;
    // Has the same type name and id as the signed-in account, so it overwrites the coach of that
    // cached object. No profile request was running, so `useLastCoach` keeps the previous coach.
    currentLogin.graphQLClient?.writeQuery({query, data: {me}});
  });
  expect(result.current.profile).toMatchObject({coachName: 'Ann', error: undefined});

  profileResponse = {data: {me: {...defaultData.me, coach: null}}};
  await act(() => result.current.profile.refetch());
  // This time `null` is the answer to the profile's own request. The record falls back to the
  // defaults, but the profile still counts as loaded because the request has finished.
  expect(result.current.profile).toMatchObject({coachId: '', loaded: true});
});

it('returns an error if the profile fails to load, and recovers after a refetch', async () => {
  const report = jest.spyOn(crashReports, 'captureException');
  profileResponse = {errors: [{message: 'Down'}]};
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Coach'));
  // A failed request also counts as loaded, so that the app can leave the waiting state and show
  // the error.
  await waitFor(() => expect(result.current.profile).toMatchObject({loaded: true, error: {message: 'Down'}}));
  // Filtered by module because the token refreshes may send reports too. The error is reported
  // once, not on each render.
  expect(report.mock.calls.filter(([, context]) => context?.tags?.module === 'useProfile')).toHaveLength(1);

  profileResponse = {data: defaultData};
  await act(() => result.current.profile.refetch());
  expect(result.current.profile).toMatchObject({loaded: true, error: undefined, coachName: 'Ann'});
});

it('uses cached settings if they fail to load, but never another user’s', async () => {
  const settings = {
    __typename: 'ProfileSettings',
    chatEnabled: true,
    chatAISuggestionsStatus: null,
    measurementSystem: null,
    sendNewMessageEmail: null,
    sendBroadcastEmail: null,
    hideKcalIntakeAndMacros: true,
    displayWeightProgressInApp: null,
    displayWeightMeasurement: null,
    canUpdateDailyIntake: null,
    trainingTrackerSettings: null,
  };
  const {me} = defaultData;
  // The first answer is complete, so its settings are saved for the later logins in this test.
  profileResponse = {data: {me: {...me, profile: {...me.profile, settings}}}};
  const result = renderProfile();
  /** Every login starts with an empty GraphQL cache. */
  const start = async () => {
    // Signing out first means that the next login loads the profile anew.
    await act(() => result.current.setUser('UnAuthenticated', null, null));
    await act(() => result.current.setUser('token', 'c', 'Client'));
    await waitFor(() => expect(result.current.profile.loaded).toBe(true));
    return result.current.profile;
  };
  expect(await start()).toMatchObject({settings: {chatEnabled: true}});

  // The path says that the `null` settings of the next response failed to load. Without such an
  // error, they would be taken as they are and replace the saved ones.
  const errors = [{message: 'Broken', path: ['me', 'profile', 'settings']}];
  profileResponse = {data: defaultData, errors};
  // The saved settings fill the gap, so the client isn't blocked although the response contained
  // an error.
  expect(await start()).toMatchObject({error: undefined, settings: {chatEnabled: true, hideKcalIntakeAndMacros: true}});

  // Another account and profile become the owner of the saved records, so the settings of "a"
  // aren't found for "b".
  profileResponse = {data: {me: {...me, id: 'b', profile: {...me.profile, id: 'q'}}}, errors};
  // The coach did load, but a client without settings is blocked, because the settings decide what
  // the client may see.
  expect(await start()).toMatchObject({error: {message: expect.stringContaining('Broken')}});
});
