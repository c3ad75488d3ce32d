import type {ErrorLike} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {createContext, type ReactNode, useEffect, useLayoutEffect, useMemo, useState} from 'react';

import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {hasMissingFields} from '@/core/graphql/partialResponseLink';
import {useUser} from '@/core/login/UserContext';
import {removeExpiredRecords, setRecordOwner} from '@/core/storage/userRecord';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {chooseLocale, i18n} from '@/i18n';
import {crashReports} from '@/platform/crashReports';

import {cachedSetup, fillMissingValues, toCachedSetup} from './cachedSetup';
import {type Account, createProfileRecord, DEFAULT_PROFILE, type ProfileRecord} from './profileRecord';

interface LoadedProfile extends ProfileRecord {
  /** The request has finished, successfully or not, and the app is in the user's language. */
  loaded: boolean;
  /** Set if the coach or the client's settings failed to load. Then the user can only retry or log out. */
  error?: ErrorLike;
  /** Some fields failed to load, so a missing value may exist on the server. */
  hasMissingFields?: boolean;
  refetch: () => Promise<unknown>;
}

export const ProfileContext = createContext<LoadedProfile | null>(null);

/** The closest language that the app supports. Accounts can have invalid locales such as "en_US". */
function getSupportedLocale(locale: string) {
  const languageTag = locale.replace('_', '-');
  return chooseLocale([{languageTag, languageCode: languageTag.split('-')[0]!}]);
}

/**
 * Switches the app to the account's language. Returns whether the texts have loaded, so no screen appears in another language.
 */
function useAccountLanguage(account: Account | null | undefined) {
  const id = account?.id;
  const locale = getSupportedLocale(account?.locale ?? '');
  const [readyFor, setReadyFor] = useState<string>();
  useLayoutEffect(() => {
    if (!id) return;
    const changeLanguage = async () => {
      if (locale && locale !== i18n.language) await i18n.changeLanguage(locale);
    };
    void changeLanguage()
      .catch((error: unknown) => console.warn(error))
      .then(() => setReadyFor(id));
  }, [id, locale]);
  return !id || !locale || locale === i18n.language || readyFor === id;
}

function useCrashReportUser(account: Account | null | undefined) {
  const id = account?.id;
  const coachId = account?.coach?.id;
  const profileId = account?.profile?.id;
  useEffect(() => {
    if (id) crashReports.setUser({id, coachId, profileId, accountId: id});
  }, [id, coachId, profileId]);
}

interface ProfileResult {
  account: Account | null | undefined;
  loading: boolean;
  error?: ErrorLike;
}

/** Other queries write to the same cached account. Only a response to the profile query itself can remove the coach. */
function useLastCoach({account, loading, error}: ProfileResult) {
  const id = account?.id;
  const [last, setLast] = useState({id, coach: account?.coach, loading});
  const isOwnResponse = last.loading && !loading && !error;
  const coach = account?.coach ?? (isOwnResponse || id !== last.id ? null : last.coach);
  if (id !== last.id || coach !== last.coach || loading !== last.loading) setLast({id, coach, loading});
  return coach;
}

/** Also sets the owner of the `userRecord`s, before the first screens read them. */
function useAccount() {
  const {isAuthenticated} = useUser();
  const query = useQuery(UseProfile_SettingsDocument, {fetchPolicy: 'cache-first', skip: !isAuthenticated});
  const {data, client, observable, loading, error} = query;
  const me = isAuthenticated ? data?.me : undefined;
  const coach = useLastCoach({account: me, loading, error});
  const response = useMemo(() => me && {...me, coach: coach ?? null}, [me, coach]);
  const isComplete = !hasMissingFields(client, observable);
  const account = useMemo(() => {
    if (!response) return response;
    setRecordOwner({accountId: response.id, profileId: response.profile?.id ?? ''});
    return isComplete ? response : fillMissingValues(response, cachedSetup().read());
  }, [response, isComplete]);
  useEffect(() => {
    if (response && isComplete) cachedSetup().write(toCachedSetup(response));
  }, [response, isComplete]);
  return {...query, account, isComplete};
}

/** Loads the signed-in account for `useProfile`. */
export function ProfileProvider({children}: {children: ReactNode}) {
  const {isAuthenticated, isClient} = useUser();
  const {account, isComplete, loading, error, refetch} = useAccount();
  const isLanguageReady = useAccountLanguage(account);
  useCrashReportUser(account);
  useEffect(() => {
    if (error) crashReports.captureException(error, {tags: {module: 'useProfile'}});
  }, [error]);

  useEffect(removeExpiredRecords, []);
  useAppStateEffect({onForeground: removeExpiredRecords});

  // Everything except the coach and a client's settings has a default. The settings decide what the client may see.
  const lacksSettings = isClient && Boolean(error) && !account?.profile?.settings;
  const hasRequiredData = Boolean(account?.coach) && !lacksSettings;
  const record = useMemo(
    () => (account && isLanguageReady ? createProfileRecord(account) : DEFAULT_PROFILE),
    [account, isLanguageReady],
  );
  const loaded = isLanguageReady && (hasRequiredData || (isAuthenticated && !loading));
  const blockingError = hasRequiredData || loading ? undefined : error;
  // Memoised so that a refetch doesn't re-render half of the app.
  const profile = useMemo(
    () => ({...record, loaded, error: blockingError, hasMissingFields: !isComplete, refetch: () => refetch()}),
    [record, loaded, blockingError, isComplete, refetch],
  );

  return <ProfileContext.Provider value={profile}>{children}</ProfileContext.Provider>;
}
