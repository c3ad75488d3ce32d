/*
 * Runs the real login hooks against a demo backend to check what stays on the phone when a second
 * login follows a first. HookProvider renders the hooks and hands them to a module variable, so
 * the tests can call them outside a component. logInAndStoreData leaves data in several kinds of
 * storage and returns the record keys; after the next login, getState reads back who is logged in,
 * in which region, and what remains. The backend, the key-value store and the region are shared by
 * the tests, so beforeEach resets them first.
 */
import {act, waitFor} from '@testing-library/react-native';
import {z} from 'zod';

import {getIsIntegrationEnabled, saveCurrentIntegrationStatus} from '@/core/healthIntegration';
import {loginCleanup} from '@/core/login/loginCleanup';
import {useLogout} from '@/core/login/useLogout';
import {useSetUser} from '@/core/login/useSetUser';
import {useProfile} from '@/core/profile/useProfile';
import {getRegion, type Region, setRegion} from '@/core/region';
import {userRecord} from '@/core/storage/userRecord';
import {ACCOUNT_ID_KEY, PUSH_TOKEN_STORAGE_KEY, VIDEO_POSITIONS_KEY} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import type {Fault} from '@demo/faults';
import {logIn, renderScreen} from '@testing/renderScreen';

import {pendingLogin} from './pendingLogin';
import {useLoginWithEmailAndPassword} from './useLoginWithEmailAndPassword';
import {useLoginWithMagicLink} from './useLoginWithMagicLink';
import {useLoginWithSocialMedia} from './useLoginWithSocialMedia';

const backend = createDemoBackend();
/**
 * The two records differ in name and expiry. The logout test depends on that: the draft goes at
 * logout, the workout stays.
 */
const draft = userRecord('DRAFT', z.string(), '', {expiresAfter: {days: 1}});
const workout = userRecord('WORKOUT', z.string(), '', {expiresAfter: 'ever'});
/**
 * Lives in memory, so removing keys from the store can't reach it. It is emptied by listening for
 * 'wipe'.
 */
const search = {text: ''};
loginCleanup.on('wipe', () => {
  search.text = '';
});

const useLoginHooks = () => ({
  ...useLoginWithMagicLink(),
  ...useLoginWithSocialMedia(),
  ...useLoginWithEmailAndPassword(),
  ...useSetUser(),
  ...useLogout(),
});
/**
 * Reassigned on every render. Read `hooks.…` at the moment of the call, because a callback kept
 * from an earlier render may be outdated.
 */
let hooks: ReturnType<typeof useLoginHooks>;
let profileId: string | undefined;
function HookProvider() {
  hooks = useLoginHooks();
  profileId = useProfile().profileId;
  return null;
}

const findAccount = (email: string, region: Region) => backend.store(region).accounts.find(one => one.email === email)!;

/**
 * `link` and `provider` reject if the login fails; `password` never does. `password` takes no
 * region, because that login tries both regions itself.
 */
const logInBy = {
  link: (email: string, region: Region) => {
    const token = backend.store(region).createAccessToken(findAccount(email, region));
    return hooks.loginWithMagicLink(`vexia://auth?region=${region}&access_token=${token}`);
  },
  provider: async (email: string, region: Region) => hooks.loginWithSocialMedia(await logIn(email), region),
  password: (email: string) => hooks.loginWithEmailAndPassword({email, password: 'coaching-demo'}),
};

/** Completes the login of an account with several coaches. */
async function selectCoach(index: number) {
  await waitFor(() => expect(pendingLogin.coachChoice).not.toBeNull());
  const {memberships, client, role, newLogin} = pendingLogin.coachChoice!;
  // Cleared so that the next selectCoach waits for a new choice instead of taking this one again.
  pendingLogin.coachChoice = null;
  await act(() => hooks.setUser(client.token, memberships[index]!.coach.id, role, undefined, newLogin));
}

/** Logs in and stores data of every kind. */
async function logInAndStoreData(email: string) {
  await act(() => logInBy.password(email));
  // With several coaches, the login isn't complete until one is chosen, and the waits below would
  // time out.
  if (email === 'two-coaches@demo.test') await selectCoach(0);
  await waitFor(() => expect(keyValueStore.get(ACCOUNT_ID_KEY)).toBe(findAccount(email, 'EU').id));
  await waitFor(() => expect(profileId).toBeTruthy());
  draft().write('Hello');
  workout().write('5 × 100 kg');
  keyValueStore.set(VIDEO_POSITIONS_KEY, '{}');
  keyValueStore.set(PUSH_TOKEN_STORAGE_KEY, 'this phone');
  saveCurrentIntegrationStatus(true);
  search.text = 'Maja';
  // The keys are taken while this user is logged in, so getState can look for the same records
  // after the account has changed.
  return [draft().key, workout().key];
}

/**
 * The account is looked up in the current region's store, so an account ID that doesn't belong to
 * that region gives an undefined email. `remainingData` follows the order of `has`: if just the
 * two records are left, it is ['draft', 'workout'].
 */
const getState = (begun: string[]) => {
  const {accounts} = backend.store(getRegion());
  const has = {
    video: keyValueStore.get(VIDEO_POSITIONS_KEY) !== null,
    search: search.text !== '',
    'push address': keyValueStore.get(PUSH_TOKEN_STORAGE_KEY) !== null,
    health: getIsIntegrationEnabled(),
    draft: keyValueStore.get(begun[0]!) !== null,
    workout: keyValueStore.get(begun[1]!) !== null,
  };
  return {
    currentEmail: accounts.find(({id}) => id === keyValueStore.get(ACCOUNT_ID_KEY))?.email,
    region: getRegion(),
    remainingData: Object.entries(has).flatMap(([name, isStored]) => (isStored ? [name] : [])),
  };
};

beforeEach(async () => {
  backend.reset();
  keyValueStore.remove(...keyValueStore.keys());
  pendingLogin.coachChoice = null;
  // Some cases end in the US region, which would otherwise carry over into the next test.
  setRegion('EU');
  await renderScreen(HookProvider, {backend, account: null, leadsTo: ['SelectCoachRoute']});
});

const MAJA = 'client@demo.test';
const IDA = 'two-coaches@demo.test';
/**
 * These are labels from getState, whereas its parameter of the same name takes storage keys.
 */
const begun = ['draft', 'workout'];
/**
 * Must be in the order of `has` in getState, because toEqual compares arrays by position.
 */
const allData = ['video', 'search', 'push address', 'health', ...begun];
const withoutPushToken = allData.filter(name => name !== 'push address');

// Columns: the first user, the next user, how the next one logs in, the region, a backend fault
// for that second login, and the expected state.
it.each<[string, string, 'link' | 'provider', Region, Fault | null, ReturnType<typeof getState>]>([
  // Another user: deletes everything except drafts, which stay with their owner.
  [
    MAJA,
    'payment@demo.test',
    'link',
    'EU',
    null,
    {currentEmail: 'payment@demo.test', region: 'EU', remainingData: begun},
  ],
  [
    MAJA,
    'payment@demo.test',
    'provider',
    'EU',
    null,
    {currentEmail: 'payment@demo.test', region: 'EU', remainingData: begun},
  ],
  [MAJA, 'us@demo.test', 'link', 'US', null, {currentEmail: 'us@demo.test', region: 'US', remainingData: begun}],
  [MAJA, 'coach@demo.test', 'link', 'EU', null, {currentEmail: 'coach@demo.test', region: 'EU', remainingData: begun}],
  // The same user: keeps everything, but registers the push token again.
  [MAJA, MAJA, 'link', 'EU', null, {currentEmail: MAJA, region: 'EU', remainingData: withoutPushToken}],
  [IDA, IDA, 'link', 'EU', null, {currentEmail: IDA, region: 'EU', remainingData: withoutPushToken}],
  // The login fails: nothing changes.
  [MAJA, 'revoked@demo.test', 'link', 'EU', null, {currentEmail: MAJA, region: 'EU', remainingData: allData}],
  [MAJA, 'revoked@demo.test', 'provider', 'EU', null, {currentEmail: MAJA, region: 'EU', remainingData: allData}],
  [
    MAJA,
    'us@demo.test',
    'link',
    'US',
    {match: '/access-token', status: 502},
    {currentEmail: MAJA, region: 'EU', remainingData: allData},
  ],
  [
    MAJA,
    'us@demo.test',
    'link',
    'US',
    {match: 'authenticationUtils_Me', message: 'No'},
    {currentEmail: MAJA, region: 'EU', remainingData: allData},
  ],
])('switches from %s to %s by %s (region %s, fault %j)', async (first, next, method, region, fault, expected) => {
  const keys = await logInAndStoreData(first);
  // Added after the first login, which has to succeed in every case.
  if (fault) backend.faults.add(fault);
  // The rejection is swallowed because the failing cases are judged by the state they leave
  // behind.
  await act(() => logInBy[method](next, region).catch(() => undefined));
  if (next === IDA) {
    // While the coach choice is open, the old login still counts, so nothing may be deleted yet.
    // Choosing the other coach afterwards keeps the data too, because the account is the same.
    expect(getState(keys).remainingData).toEqual(allData);
    await selectCoach(1);
  }
  expect(getState(keys)).toEqual(expected);
});

it('a logout deletes drafts, but keeps the unfinished workout and the health connection for the same user', async () => {
  const keys = await logInAndStoreData(MAJA);
  await act(() => hooks.logout());
  expect(getState(keys).remainingData).toEqual(['health', 'workout']);
  await act(() => logInBy.password(MAJA));
  expect(getState(keys).remainingData).toEqual(['health', 'workout']);
  await act(() => hooks.logout());
  await act(() => logInBy.password('payment@demo.test'));
  // The health connection survived the logout, but goes once a different user logs in. The workout
  // remains stored for its owner.
  expect(getState(keys).remainingData).toEqual(['workout']);
});

it('ignores the late response of a password login, successful or not, if the user has logged in with a link meanwhile', async () => {
  for (const password of ['coaching-demo', 'wrong']) {
    backend.faults.add({match: '/login/password', delay: 300, times: password === 'wrong' ? 2 : 1});
    // Deliberately not awaited: the password request has to be under way when the link login
    // starts, and its delay lets the link finish first.
    const late = hooks.loginWithEmailAndPassword({email: 'payment@demo.test', password});
    const store = backend.store();
    const token = store.createAccessToken(findAccount(MAJA, 'EU'));
    await act(() => hooks.loginWithMagicLink(`vexia://auth?region=EU&access_token=${token}`));
    // Needs no catch even for the wrong password, because this login never rejects. Waiting for it
    // ensures that the late response has been handled before the check.
    await act(() => late);
    // Only the email is checked, so the record keys passed here don't matter.
    expect(getState(['', '']).currentEmail).toBe(MAJA);
  }
});
