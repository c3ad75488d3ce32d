/*
 * Tests which events reach the analytics platform and which user properties are built from the
 * account. `track` renders the tracker hook under a given login state and sends one event through
 * it, while a spy on `logEvent` records what gets through. The conditions for sending live in the
 * shared, mutable `AppEnv` and `AppState`, so they are set again before each tracker test.
 */
import {renderHook} from '@testing-library/react-native';
import {AppState} from 'react-native';

import type {AnalyticsProvider_DataQuery} from '@/api/operations/session/Analytics.generated';
import {AppEnv} from '@/core/env';
import {type LoginState, UserContext} from '@/core/login/UserContext';
import {analytics} from '@/platform/analytics';

import {getUserProperties} from './AnalyticsProvider';
import {type AnalyticsEvent, useAnalyticsTracker} from './useAnalyticsTracker';

const signedIn: LoginState = {client: {token: 'token', graphQLClient: {} as never}, role: 'Client'};
const signedOut: LoginState = {client: 'UnAuthenticated', role: null};

/**
 * Renders the hook anew for each event, because `trackEvent` keeps the login state of the render
 * that created it.
 */
const track = (event: AnalyticsEvent, state = signedIn) => {
  const {result} = renderHook(() => useAnalyticsTracker(), {
    wrapper: ({children}) => <UserContext value={{...state, setUser: jest.fn()}}>{children}</UserContext>,
  });
  result.current.trackEvent(event);
};

describe('useAnalyticsTracker', () => {
  const logEvent = jest.spyOn(analytics, 'logEvent');
  const event = {feature: 'Screen', action: 'View', screen: 'TodayScreen'} as const;

  beforeEach(() => {
    logEvent.mockClear();
    AppEnv.isRelease = true;
    AppState.currentState = 'active';
  });

  it('sends events only in release builds, for signed-in users, in the foreground', () => {
    track(event);
    // The action becomes part of the event's name and is missing from the parameters, while the
    // feature appears in both.
    expect(logEvent.mock.calls).toEqual([['Screen_View', {feature: 'Screen', screen: 'TodayScreen'}]]);

    // From here on, each call breaks exactly one condition: first the login, then the foreground,
    // then the release build. The app returns to the foreground before `isRelease` changes, so
    // that the last call tests the build alone. The count of 1 is the event sent at the start.
    track(event, signedOut);
    AppState.currentState = 'background';
    track(event);
    AppState.currentState = 'active';
    AppEnv.isRelease = false;
    track(event);
    expect(logEvent).toHaveBeenCalledTimes(1);
  });

  it('truncates an event name that is too long, and logs an error', () => {
    const logError = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    // 16 characters, an underscore and 32 more make 49, so the last 9 are cut off. The event is
    // still sent.
    track({feature: 'ActivityOverview', action: 'A'.repeat(32)});
    expect(logEvent.mock.calls[0]?.[0]).toHaveLength(40);
    expect(logError).toHaveBeenCalledWith(expect.stringContaining('Event name too long'));
  });
});

describe('getUserProperties', () => {
  const me = {
    id: 'a',
    profile: {id: 'p', subscriptionStatus: null},
    analyticsData: {__typename: 'AnalyticsData', profileId: 'p', userType: 'client', isTestCoach: false},
  } as unknown as AnalyticsProvider_DataQuery['me'];

  it('includes null values from the server, but omits undefined ones', () => {
    expect(getUserProperties(undefined, true)).toEqual({
      healthIntegration: 'true',
      nativeApplicationVersion: AppEnv.nativeVersion,
    });
    // `isTestCoach` arrives as a boolean and leaves as the string 'false'. `__typename` is
    // dropped, and the null subscription status is kept.
    expect(getUserProperties(me, false)).toEqual({
      profileId: 'p',
      userType: 'client',
      isTestCoach: 'false',
      healthIntegration: 'false',
      nativeApplicationVersion: AppEnv.nativeVersion,
      subscriptionStatus: null,
    });
  });
});
