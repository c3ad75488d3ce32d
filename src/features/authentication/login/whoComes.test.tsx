/*
 * Checks which data survives when one login replaces another, or when somebody logs out and a
 * login follows. Doors renders the login hooks and exposes them through a module variable; signIn
 * then uses them to log somebody in and fill several kinds of storage. The keys it returns go to
 * look, which sums up the account, the region and the remaining data for comparison. All of this
 * works on one shared backend and store, so each test starts by resetting them and rendering the
 * screen logged out.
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
 * Kept for a day at most, and removed by a logout, unlike the workout below, which never expires.
 */
const draft = userRecord('DRAFT', z.string(), '', {expiresAfter: {days: 1}});
const workout = userRecord('WORKOUT', z.string(), '', {expiresAfter: 'ever'});
const search = {text: ''};
// Registered once for the whole module. The text has no key in the store, so this event is what
// shows whether memory was cleared too.
loginCleanup.on('wipe', () => {
  search.text = '';
});

const useDoors = () => ({
  ...useLoginWithMagicLink(),
  ...useLoginWithSocialMedia(),
  ...useLoginWithEmailAndPassword(),
  ...useSetUser(),
  ...useLogout(),
});
/**
 * Holds the callbacks of the latest render, so the tests go through `doors` for each call instead
 * of keeping a callback.
 */
let doors: ReturnType<typeof useDoors>;
let profileId: string | undefined;
function Doors() {
  doors = useDoors();
  profileId = useProfile().profileId;
  return null;
}

/**
 * The `!` hides a missing account from the type checker: an email that isn't in that region's
 * store fails later, where the account is used.
 */
const findAccount = (email: string, region: Region) => backend.store(region).accounts.find(one => one.email === email)!;

const ways = {
  link: (email: string, region: Region) => {
    // Access tokens work only once, so each login by link needs a new one.
    const token = backend.store(region).createAccessToken(findAccount(email, region));
    return doors.loginWithMagicLink(`vexia://auth?region=${region}&access_token=${token}`);
  },
  provider: async (email: string, region: Region) => doors.loginWithSocialMedia(await logIn(email), region),
  password: (email: string) => doors.loginWithEmailAndPassword({email, password: 'coaching-demo'}),
};

/** Somebody with several coaches takes one of them. */
async function chooseCoach(index: number) {
  // The choice appears only after the account's memberships have loaded, hence the wait.
  await waitFor(() => expect(pendingLogin.coachChoice).not.toBeNull());
  const {memberships, client, role, newLogin} = pendingLogin.coachChoice!;
  // Left in place, this choice would satisfy the wait above at the next login, and an outdated
  // client would be used.
  pendingLogin.coachChoice = null;
  await act(() => doors.setUser(client.token, memberships[index]!.coach.id, role, undefined, newLogin));
}

/** Somebody is signed in, and has left something wherever one can. */
async function signIn(email: string) {
  await act(() => ways.password(email));
  if (email === 'two-coaches@demo.test') await chooseCoach(0);
  // The records belong to a user, so nothing is written before the account and its profile are
  // there.
  await waitFor(() => expect(keyValueStore.get(ACCOUNT_ID_KEY)).toBe(findAccount(email, 'EU').id));
  await waitFor(() => expect(profileId).toBeTruthy());
  draft().write('Hello');
  workout().write('5 × 100 kg');
  keyValueStore.set(VIDEO_POSITIONS_KEY, '{}');
  keyValueStore.set(PUSH_TOKEN_STORAGE_KEY, 'this phone');
  saveCurrentIntegrationStatus(true);
  search.text = 'Maja';
  // Returned as keys, because by the time they are checked somebody else may be logged in.
  return [draft().key, workout().key];
}

/**
 * Account and region are checked together: with Maja's ID but the US region, the lookup would
 * search the US accounts and miss her EU one. `left` lists the names whose check is true, in the
 * order of `has`.
 */
const look = (begun: string[]) => {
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
    now: accounts.find(({id}) => id === keyValueStore.get(ACCOUNT_ID_KEY))?.email,
    region: getRegion(),
    left: Object.entries(has).flatMap(([name, isThere]) => (isThere ? [name] : [])),
  };
};

beforeEach(async () => {
  backend.reset();
  keyValueStore.remove(...keyValueStore.keys());
  // The choice is held in memory, so emptying the store doesn't remove one that an earlier test
  // left open.
  pendingLogin.coachChoice = null;
  setRegion('EU');
  // The coach selection is named as a destination because logging in as Ida opens it.
  await renderScreen(Doors, {backend, account: null, leadsTo: ['SelectCoachRoute']});
});

const MAJA = 'client@demo.test';
const IDA = 'two-coaches@demo.test';
const begun = ['draft', 'workout'];
/**
 * Same order as `has` in look; toEqual would fail on the same names in another order.
 */
const all = ['video', 'search', 'push address', 'health', ...begun];
const ofPerson = all.filter(name => name !== 'push address');

// Each row names who is logged in, who comes next, by which way, in which region, with which
// fault, and what look should return. `password` isn't among the ways here, since signIn already
// uses it for the first login.
it.each<[string, string, 'link' | 'provider', Region, Fault | null, ReturnType<typeof look>]>([
  // Another person finds nothing, and what was begun waits for its owner.
  [MAJA, 'payment@demo.test', 'link', 'EU', null, {now: 'payment@demo.test', region: 'EU', left: begun}],
  [MAJA, 'payment@demo.test', 'provider', 'EU', null, {now: 'payment@demo.test', region: 'EU', left: begun}],
  [MAJA, 'us@demo.test', 'link', 'US', null, {now: 'us@demo.test', region: 'US', left: begun}],
  [MAJA, 'coach@demo.test', 'link', 'EU', null, {now: 'coach@demo.test', region: 'EU', left: begun}],
  // Who comes again loses nothing; only the phone's address is told anew.
  [MAJA, MAJA, 'link', 'EU', null, {now: MAJA, region: 'EU', left: ofPerson}],
  [IDA, IDA, 'link', 'EU', null, {now: IDA, region: 'EU', left: ofPerson}],
  // Nobody comes, and nobody goes.
  [MAJA, 'revoked@demo.test', 'link', 'EU', null, {now: MAJA, region: 'EU', left: all}],
  [MAJA, 'revoked@demo.test', 'provider', 'EU', null, {now: MAJA, region: 'EU', left: all}],
  [MAJA, 'us@demo.test', 'link', 'US', {match: '/access-token', status: 502}, {now: MAJA, region: 'EU', left: all}],
  [
    MAJA,
    'us@demo.test',
    'link',
    'US',
    {match: 'authenticationUtils_Me', message: 'No'},
    {now: MAJA, region: 'EU', left: all},
  ],
])('%s is signed in, and %s comes by %s (%s, %j)', async (first, next, way, region, fault, expected) => {
  const keys = await signIn(first);
  // Comes after signIn, so that the fault can't hit the first login.
  if (fault) backend.faults.add(fault);
  // Some rows expect a failed login. Its rejection is ignored, and the comparison below shows
  // whether the old login is intact.
  await act(() => ways[way](next, region).catch(() => undefined));
  if (next === IDA) {
    // Ida's link has worked, but she hasn't chosen a coach yet, so even the push token must still
    // be there.
    expect(look(keys).left).toEqual(all);
    await chooseCoach(1);
  }
  expect(look(keys)).toEqual(expected);
});

it('a logout takes the drafts along, and leaves the workout and the connected phone to whoever comes back', async () => {
  const keys = await signIn(MAJA);
  await act(() => doors.logout());
  // Video positions, search text, push token and draft are gone at this point. Logging in as the
  // same user brings none of them back, as the next check shows.
  expect(look(keys).left).toEqual(['health', 'workout']);
  await act(() => ways.password(MAJA));
  expect(look(keys).left).toEqual(['health', 'workout']);
  await act(() => doors.logout());
  await act(() => ways.password('payment@demo.test'));
  // A different user loses Maja's health connection, while her workout stays under its own key.
  expect(look(keys).left).toEqual(['workout']);
});

it('a password that is answered late, for good or ill, does nothing to whoever has signed in meanwhile', async () => {
  // Both outcomes matter: a late success must not replace the new login, and a late failure must
  // not disturb it.
  for (const password of ['coaching-demo', 'wrong']) {
    backend.faults.add({match: '/login/password', delay: 300, times: password === 'wrong' ? 2 : 1});
    // Started first and left running, so that the link login overtakes it during the delay.
    const late = doors.loginWithEmailAndPassword({email: 'payment@demo.test', password});
    const store = backend.store();
    const token = store.createAccessToken(findAccount(MAJA, 'EU'));
    await act(() => doors.loginWithMagicLink(`vexia://auth?region=EU&access_token=${token}`));
    // Without this wait, the check could run before the late answer arrives and would prove
    // nothing.
    await act(() => late);
    expect(look(['', '']).now).toBe(MAJA);
  }
});
