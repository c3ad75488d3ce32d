/*
 * Loads one client's profile and spreads it over tabs for the coach, so that a part that failed to
 * load affects only its own tab. The query result passes from `ClientInfo` through `QueryContent`
 * to `ClientTabs`, which rebuilds the list of pages on each render and compares the profile with
 * the errors of the same query. Notes are the exception, as their page gets only the profile ID.
 * At first only the selected page is rendered; the others follow once the progress page has
 * loaded.
 */
import {useQuery} from '@apollo/client/react';
import {memo, type ReactNode, startTransition, useEffect, useState} from 'react';

import {ClientInfo_DataDocument, type ClientInfo_DataQuery} from '@/api/operations/clients/ClientInfo.generated';
import {ClientNotes} from '@/coach/notes';
import {ClientProgress} from '@/coach/progress';
import {getMissingFields} from '@/core/graphql/partialResponseLink';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useToday} from '@/core/react/today';
import {useIsMounted} from '@/core/react/useIsMounted';
import {isNotNullish, useMessengerTranslation} from '@/i18n';
import {NotFoundScreen, RetryAlert} from '@/shared/errors';
import {useParams, useRefreshOnReturn} from '@/shared/navigation';
import {QueryContent} from '@/shared/screen';
import {hasFieldFailed, hasLoadFailed, type WidgetQuery} from '@/shared/widgets';
import {Tabs, YStack} from '@/ui';

import {ClientMisc} from './info/ClientMisc';
import {ClientReminders} from './reminders/ClientReminders';
import {getIsDue} from './reminders/getIsDue';

export function ClientInfoScreen() {
  const {profileId} = useParams('ClientInfoScreen');
  return (
    <YStack f={1} bg="$surfacePrimary">
      <ClientInfo profileId={profileId} />
    </YStack>
  );
}

function ClientInfo({profileId}: {profileId: string}) {
  const query = useQuery(ClientInfo_DataDocument, {variables: {id: profileId}});
  // Another screen may have changed the client in the meantime, for example the chat that the
  // coach returns from.
  useRefreshOnReturn(query.refetch);
  return (
    <QueryContent query={query} select={({profile}) => profile} whenMissing={<NotFoundScreen />} module="ClientInfo">
      {profile => <ClientTabs client={profile} query={query} />}
    </QueryContent>
  );
}

// Memoized so that switching tabs doesn't re-render them.
const StatusPage = memo(ClientProgress);
const NotesPage = memo(ClientNotes);

/**
 * Serves both as the property name on the client and as the field name in the paths of missing
 * fields, so the two must stay equal.
 */
const CHECK_INS = 'measurementHistoryWithPreviousWeight';

/** Fields that are missing in the response may have been filled from the cache. */
const hasValueAt = (data: unknown, path: readonly (string | number)[]) =>
  isNotNullish(path.reduce((part, key) => (part as Record<string, unknown> | null | undefined)?.[key], data));

interface ClientTabsProps {
  client: NonNullable<ClientInfo_DataQuery['profile']>;
  /**
   * `WidgetQuery` leaves these two optional, but the search for missing fields needs both.
   */
  query: WidgetQuery & Required<Pick<WidgetQuery, 'client' | 'observable'>>;
}

function ClientTabs({client, query}: ClientTabsProps) {
  const {t} = useMessengerTranslation();
  const {teamCollaboration} = useCoachFeatures();
  const today = useToday();
  // Holds a key and not an index, because the index of a page depends on the notes tab:
  // `ClientMisc` is at 3 with it and at 2 without.
  const [selected, setSelected] = useState('ClientProgress');
  const [isLocked, setIsLocked] = useState(false);
  const isFirstTabRendered = useIsFirstTabRendered();

  /** If only this part failed to load, its tab would look empty. */
  const withRetry = (part: unknown, page: ReactNode) =>
    hasLoadFailed(query, part) ? <RetryAlert m="$16" onRetry={query.refetch} /> : page;
  // The first path element is skipped, the second names the profile's field, and the rest leads
  // into its value. For a rest of `[0, 'metrics']`, the check-ins count as incomplete only if
  // `metrics` of the first one is null or undefined, so a value from the cache prevents the error.
  const hasMissingCheckIns = getMissingFields(query.client, query.observable).some(
    ([, field, ...path]) => field === CHECK_INS && !hasValueAt(client[CHECK_INS], path),
  );
  const {fitnessPackage, clientPeriod, weightGoal, measurementHistory} = client;
  // One failed part is enough. The info page then stays visible below the alert, since its other
  // parts may have loaded.
  const hasMissingInfo = [fitnessPackage?.mealPlans, clientPeriod, weightGoal, measurementHistory].some(part =>
    hasFieldFailed(query, part),
  );
  const pages = [
    {
      key: 'ClientProgress',
      title: t('status.title'),
      component: withRetry(
        client[CHECK_INS],
        <StatusPage client={client} lockTabs={setIsLocked} onRetry={hasMissingCheckIns ? query.refetch : undefined} />,
      ),
    },
    {
      key: 'ClientReminders',
      title: t('reminders.title'),
      component: withRetry(
        client.reminders,
        <ClientReminders client={client} isActiveTab={selected === 'ClientReminders'} />,
      ),
      hasNewContent: client.reminders?.some(reminder => getIsDue(reminder, today)),
    },
    ...(teamCollaboration
      ? [{key: 'ClientNotes', title: t('notes.title'), component: <NotesPage profileId={client.id} />}]
      : []),
    {
      key: 'ClientMisc',
      title: t('info.title'),
      component: (
        <YStack f={1}>
          {hasMissingInfo && <RetryAlert m="$16" onRetry={query.refetch} />}
          <ClientMisc profile={client} isIncomplete={hasMissingInfo} />
        </YStack>
      ),
    },
  ];
  // If the notes tab disappears while it is selected, `findIndex` returns -1, and `Math.max` turns
  // that into the first tab.
  return (
    <Tabs
      index={Math.max(
        0,
        pages.findIndex(({key}) => key === selected),
      )}
      onIndexChange={index => setSelected(pages[index]!.key)}
      routes={pages.map(page => (isFirstTabRendered || page.key === selected ? page : {...page, component: null}))}
      isLocked={isLocked}
    />
  );
}

/** Renders the other tabs only after the first one is visible, and in a transition, so taps aren't delayed. */
function useIsFirstTabRendered() {
  const [isRendered, setIsRendered] = useState(false);
  const isMounted = useIsMounted();
  useEffect(() => {
    // Nothing cancels the callbacks below when the screen closes, so this checks first whether it
    // is still mounted.
    const renderOtherTabs = () => isMounted() && startTransition(() => setIsRendered(true));
    // The order matters: the code of the first tab has to be loaded, then a frame is requested,
    // and the timeout lets that frame finish before the other tabs take up the thread. A tab
    // selected earlier is rendered anyway.
    void ClientProgress.preload().then(() => requestAnimationFrame(() => setTimeout(renderOtherTabs)));
  }, [isMounted]);
  return isRendered;
}
