/*
 * Tests how an account from the server becomes the flat record that the app reads, above all which
 * value wins when the client, the coach or both leave something out.
 */
import {type Account, createProfileRecord, DEFAULT_PROFILE} from './profileRecord';

type Fields = {coach?: object | null; profile?: object | null} & object;

/**
 * The defaults replace only `undefined`. An explicit `null` for `coach` or `profile` stays `null`,
 * which is how the tests create accounts without one.
 */
const record = ({coach = {}, profile = {}, ...account}: Fields = {}) =>
  createProfileRecord({
    id: 'a',
    ...account,
    coach: coach && {id: 'c', featureFlagMap: null, ...coach},
    profile: profile && {id: 'p', ...profile},
  } as Account);

describe('createProfileRecord', () => {
  it('disables all features until the coach has loaded', () => {
    // Compares by identity: without a coach, the shared default object is returned, not a copy.
    expect(record({coach: null})).toBe(DEFAULT_PROFILE);
    // 28 is the number of names in `COACH_FEATURES` and must change with that list.
    expect(Object.values(DEFAULT_PROFILE.coachFeatureFlags)).toEqual(Array(28).fill(false));
    expect(DEFAULT_PROFILE.isFoodDiaryEnabled).toBe(false);
  });

  it('enables all features that the server doesn’t disable, and keeps unknown ones', () => {
    expect(Object.values(record().coachFeatureFlags)).toEqual(Array(28).fill(true));
    const {coachFeatureFlags} = record({coach: {featureFlagMap: {liveSession: false, newPalAlgorithm: true}}});
    expect(Object.entries(coachFeatureFlags).filter(([, isEnabled]) => !isEnabled)).toEqual([['liveSession', false]]);
    expect(coachFeatureFlags).toHaveProperty('newPalAlgorithm', true);
  });

  // An empty display name counts as missing, so the fallback must use `||`, not `??`.
  it.each([
    [{settings: {displayName: 'Ann'}, name: 'Anna Holm'}, 'Ann'],
    [{settings: {displayName: ''}, name: 'Anna Holm'}, 'Anna Holm'],
    [{settings: {displayName: ''}, name: ''}, ''],
  ])('uses the display name of the coach %j, or else the name', (coach, coachName) =>
    expect(record({coach})).toMatchObject({coachName}),
  );

  it.each([
    ['imperial', 'metric', 'imperial'],
    [null, 'imperial', 'imperial'],
    [null, null, DEFAULT_PROFILE.measurementSystem],
  ])('uses the units of the client (%s), or else of the coach (%s)', (client, coach, measurementSystem) => {
    // `settings` keeps the client's own value even if it is `null`. Only the top-level
    // `measurementSystem` falls back to the coach or the device.
    const {settings, ...rest} = record({
      profile: {settings: {measurementSystem: client}},
      coach: {settings: {measurementSystem: coach}},
    });
    expect(rest).toMatchObject({measurementSystem});
    expect(settings.measurementSystem).toBe(client);
  });

  it('disables the food diary for clients who shouldn’t see calories', () => {
    expect(record()).toMatchObject({isFoodDiaryEnabled: true});
    expect(record({profile: {settings: {hideKcalIntakeAndMacros: true}}})).toMatchObject({isFoodDiaryEnabled: false});
  });

  it('creates a record for an account without a client profile', () => {
    // `displayWeightMeasurement` comes from the default settings here, while `enableCheckIn` comes
    // from the coach.
    expect(record({profile: null, coach: {settings: {enableCheckIn: false}}})).toMatchObject({
      profileId: '',
      firstName: undefined,
      requiredOnboarding: false,
      settings: {displayWeightMeasurement: true, enableCheckIn: false},
    });
  });
});
