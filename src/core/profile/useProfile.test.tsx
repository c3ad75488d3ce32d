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

/** Fields that these tests are not about. */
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

const answer = {
  me: {
    __typename: 'AccountProfile',
    ...NULLS,
    id: 'a',
    locale: 'de-DE',
    profile: {__typename: 'Profile', ...NULLS, id: 'p', app},
    coach: {__typename: 'Coach', ...NULLS, id: 'c', name: 'Ann'},
  },
};

let profileAnswer: object;
globalThis.fetch = async (_url, options) => {
  if (profileAnswer instanceof Error) throw profileAnswer;
  const batch = JSON.parse(String(options?.body)) as {operationName: string}[];
  const answers = batch.map(({operationName}) =>
    operationName === 'useProfile_Settings' ? profileAnswer : {data: null},
  );
  return new Response(JSON.stringify(answers));
};

/** Every state that a screen has seen, one after the other. */
let seen: string[];
const profiles = new Set<object>();

const renderProfile = () =>
  renderHook(
    () => {
      const profile = useProfile();
      profiles.add(profile);
      const state = `${profile.loaded ? 'loaded' : 'waiting'} ${profile.coachName}`;
      if (seen.at(-1) !== state) seen.push(state);
      return {profile, tabs: useProfileApp(), ...useSetUser()};
    },
    {wrapper: LoginProvider},
  ).result;

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  await resetAppConfig();
  seen = [];
  profileAnswer = {data: answer};
});

it('follows the login, and speaks the language of the account', async () => {
  const changeLanguage = jest.spyOn(i18n, 'changeLanguage');
  const result = renderProfile();
  expect(result.current.profile).toMatchObject({loaded: false, coachId: ''});

  await act(() => result.current.setUser('token', 'c', 'Coach'));
  await waitFor(() => expect(result.current.profile).toMatchObject({loaded: true, coachName: 'Ann', profileId: 'p'}));
  expect(changeLanguage.mock.calls).toEqual([['de-DE']]);
  expect(i18n.language).toBe('de-DE');

  await act(() => result.current.setUser('UnAuthenticated', null, null));
  // Nothing of the account shows before its language does.
  expect(seen).toEqual(['waiting ', 'loaded Ann', 'waiting ']);
});

it.each([
  ['sv', 'sv-SE'],
  ['en_US', 'en-US'],
  ['none at all!', 'da-DK'],
])('speaks for an account in "%s" the nearest language, or stays with the present one', async (locale, spoken) => {
  await i18n.changeLanguage('da-DK');
  profileAnswer = {data: {me: {...answer.me, locale}}};
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Coach'));
  await waitFor(() => expect(result.current.profile.loaded).toBe(true));
  expect(i18n.language).toBe(spoken);
});

it.each([
  ['', {data: answer}],
  [', also without an answer', new TimeoutError({})],
])('stays the same object while it is asked for again%s', async (_, next) => {
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Coach'));
  await waitFor(() => expect(result.current.profile.loaded).toBe(true));
  const {profile} = result.current;
  profiles.clear();
  profileAnswer = next;
  await act(() => profile.refetch().catch(() => undefined));
  expect([...profiles].every(one => one === profile)).toBe(true);
});

it('finds tabs, and the widgets directly on them', async () => {
  const result = renderProfile();
  expect(result.current.tabs.hasWidget('progressTab')).toBe(false);
  await act(() => result.current.setUser('token', 'c', 'Client'));
  await waitFor(() => expect(result.current.tabs.navigationTabs).toHaveLength(1));
  const {getNavigationTabByName, hasWidget} = result.current.tabs;
  expect([getNavigationTabByName('you')?.name, getNavigationTabByName('today')]).toEqual(['you', undefined]);
  expect([hasWidget('progressTab'), hasWidget('weight')]).toEqual([true, false]);
});

it('ignores tabs that this version of the app doesn’t have', async () => {
  const tab = {...app.navigationTabs[0], name: 'shop'};
  const profile = {...answer.me.profile, app: {...app, navigationTabs: [tab]}};
  profileAnswer = {data: {me: {...answer.me, profile}}};
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Client'));
  await waitFor(() => expect(result.current.profile.loaded).toBe(true));
  expect(result.current.profile.coachId).toBe('c');
  expect(result.current.tabs.navigationTabs).toEqual([]);
});

it('loses the coach only when the profile query says so, not when another query returns none', async () => {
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
    currentLogin.graphQLClient?.writeQuery({query, data: {me}});
  });
  expect(result.current.profile).toMatchObject({coachName: 'Ann', error: undefined});

  profileAnswer = {data: {me: {...answer.me, coach: null}}};
  await act(() => result.current.profile.refetch());
  expect(result.current.profile).toMatchObject({coachId: '', loaded: true});
});

it('tells a profile that failed from one that is loading, and tries again', async () => {
  const report = jest.spyOn(crashReports, 'captureException');
  profileAnswer = {errors: [{message: 'Down'}]};
  const result = renderProfile();
  await act(() => result.current.setUser('token', 'c', 'Coach'));
  await waitFor(() => expect(result.current.profile).toMatchObject({loaded: true, error: {message: 'Down'}}));
  expect(report.mock.calls.filter(([, context]) => context?.tags?.module === 'useProfile')).toHaveLength(1);

  profileAnswer = {data: answer};
  await act(() => result.current.profile.refetch());
  expect(result.current.profile).toMatchObject({loaded: true, error: undefined, coachName: 'Ann'});
});

it('goes by what it knew at the last start where a part has failed, and by that alone of this person', async () => {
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
  const {me} = answer;
  profileAnswer = {data: {me: {...me, profile: {...me.profile, settings}}}};
  const result = renderProfile();
  /** A login knows nothing but what the phone keeps. */
  const start = async () => {
    await act(() => result.current.setUser('UnAuthenticated', null, null));
    await act(() => result.current.setUser('token', 'c', 'Client'));
    await waitFor(() => expect(result.current.profile.loaded).toBe(true));
    return result.current.profile;
  };
  expect(await start()).toMatchObject({settings: {chatEnabled: true}});

  const errors = [{message: 'Broken', path: ['me', 'profile', 'settings']}];
  profileAnswer = {data: answer, errors};
  expect(await start()).toMatchObject({error: undefined, settings: {chatEnabled: true, hideKcalIntakeAndMacros: true}});

  profileAnswer = {data: {me: {...me, id: 'b', profile: {...me.profile, id: 'q'}}}, errors};
  expect(await start()).toMatchObject({error: {message: expect.stringContaining('Broken')}});
});
