import type {ErrorLike} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {createContext, type ReactNode, useEffect, useLayoutEffect, useMemo, useState} from 'react';

import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {hasMissingFields} from '@/core/graphql/partialResponseLink';
import {useUser} from '@/core/login/UserContext';
import {removeOldRecords, setRecordOwner} from '@/core/storage/userRecord';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {chooseLocale, i18n} from '@/i18n';
import {crashReports} from '@/platform/crashReports';

import {fillGaps, getSetup, knownSetup} from './knownSetup';
import {type Account, createProfileRecord, DEFAULT_PROFILE, type ProfileRecord} from './profileRecord';

interface LoadedProfile extends ProfileRecord {
  /** The question to the server has ended, with or without what the app needs in the answer, and the texts are in the user's language. */
  loaded: boolean;
  /** Why there is no coach, or a client's settings are missing: the app can do nothing but try again or log out. */
  error?: ErrorLike;
  /** A part of the answer has failed: what is null may be there. */
  hasGaps?: boolean;
  refetch: () => Promise<unknown>;
}

export const ProfileContext = createContext<LoadedProfile | null>(null);

/** The nearest that the app speaks. Of what is no language, such as "en_US", the phone could write neither dates nor numbers. */
function getSpoken(locale: string) {
  const languageTag = locale.replace('_', '-');
  return chooseLocale([{languageTag, languageCode: languageTag.split('-')[0]!}]);
}

/** Switches the app to the account's language. Answers whether its texts are there, so that no screen shows in another. */
function useAccountLanguage(account: Account | null | undefined) {
  const id = account?.id;
  const locale = getSpoken(account?.locale ?? '');
  const [readyFor, setReadyFor] = useState<string>();
  useLayoutEffect(() => {
    if (!id) return;
    const speak = async () => {
      if (locale && locale !== i18n.language) await i18n.changeLanguage(locale);
    };
    void speak()
      .catch((error: unknown) => console.warn(error))
      .then(() => setReadyFor(id));
  }, [id, locale]);
  return !id || !locale || locale === i18n.language || readyFor === id;
}

function useReportedUser(account: Account | null | undefined) {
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
function useCoachOf({account, loading, error}: ProfileResult) {
  const id = account?.id;
  const [last, setLast] = useState({id, coach: account?.coach, loading});
  const isOwnResponse = last.loading && !loading && !error;
  const coach = account?.coach ?? (isOwnResponse || id !== last.id ? null : last.coach);
  if (id !== last.id || coach !== last.coach || loading !== last.loading) setLast({id, coach, loading});
  return coach;
}

/** Asks for the account, and opens what the phone keeps for the user as well: the first screens look for it. */
function useAccount() {
  const {isAuthenticated} = useUser();
  const query = useQuery(UseProfile_SettingsDocument, {fetchPolicy: 'cache-first', skip: !isAuthenticated});
  const {data, client, observable, loading, error} = query;
  const me = isAuthenticated ? data?.me : undefined;
  const coach = useCoachOf({account: me, loading, error});
  const answer = useMemo(() => me && {...me, coach: coach ?? null}, [me, coach]);
  const isWhole = !hasMissingFields(client, observable);
  const account = useMemo(() => {
    if (!answer) return answer;
    setRecordOwner({accountId: answer.id, profileId: answer.profile?.id ?? ''});
    return isWhole ? answer : fillGaps(answer, knownSetup().read());
  }, [answer, isWhole]);
  useEffect(() => {
    if (answer && isWhole) knownSetup().write(getSetup(answer));
  }, [answer, isWhole]);
  return {...query, account, isWhole};
}

/** Asks for the signed-in account once, for everybody who reads `useProfile`. */
export function ProfileProvider({children}: {children: ReactNode}) {
  const {isAuthenticated, isClient} = useUser();
  const {account, isWhole, loading, error, refetch} = useAccount();
  const isLanguageReady = useAccountLanguage(account);
  useReportedUser(account);
  useEffect(() => {
    if (error) crashReports.captureException(error, {tags: {module: 'useProfile'}});
  }, [error]);

  useEffect(removeOldRecords, []);
  useAppStateEffect({onForeground: removeOldRecords});

  // The settings say what a client may see, such as the chat, and can fail alone. Whatever else is missing has a stand-in.
  const lacksSettings = isClient && Boolean(error) && !account?.profile?.settings;
  const isKnown = Boolean(account?.coach) && !lacksSettings;
  const record = useMemo(
    () => (account && isLanguageReady ? createProfileRecord(account) : DEFAULT_PROFILE),
    [account, isLanguageReady],
  );
  const loaded = isLanguageReady && (isKnown || (isAuthenticated && !loading));
  const reason = isKnown || loading ? undefined : error;
  // Half of the app reads it, and is not to be drawn again because it is asked for again.
  const profile = useMemo(
    () => ({...record, loaded, error: reason, hasGaps: !isWhole, refetch: () => refetch()}),
    [record, loaded, reason, isWhole, refetch],
  );

  return <ProfileContext.Provider value={profile}>{children}</ProfileContext.Provider>;
}
