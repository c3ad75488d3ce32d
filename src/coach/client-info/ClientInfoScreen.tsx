import {useQuery} from '@apollo/client/react';
import {memo, type ReactNode, startTransition, useEffect, useState} from 'react';

import {ClientInfo_DataDocument, type ClientInfo_DataQuery} from '@/api/operations/clients/ClientInfo.generated';
import {ClientNotes} from '@/coach/notes';
import {ClientProgress} from '@/coach/progress';
import {getGaps} from '@/core/graphql/partialResponseLink';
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

/** One client, as their coaches see them. */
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
  useRefreshOnReturn(query.refetch);
  return (
    <QueryContent query={query} select={({profile}) => profile} whenMissing={<NotFoundScreen />} module="ClientInfo">
      {profile => <ClientTabs client={profile} query={query} />}
    </QueryContent>
  );
}

// A change of tabs redraws none of them.
const StatusPage = memo(ClientProgress);
const NotesPage = memo(ClientNotes);

const CHECK_INS = 'measurementHistoryWithPreviousWeight';

/** Whether something stands in this place of an answer: what has failed may be known from before. */
const isKnown = (answer: unknown, place: readonly (string | number)[]) =>
  isNotNullish(place.reduce((part, key) => (part as Record<string, unknown> | null | undefined)?.[key], answer));

interface ClientTabsProps {
  client: NonNullable<ClientInfo_DataQuery['profile']>;
  query: WidgetQuery & Required<Pick<WidgetQuery, 'client' | 'observable'>>;
}

function ClientTabs({client, query}: ClientTabsProps) {
  const {t} = useMessengerTranslation();
  const {teamCollaboration} = useCoachFeatures();
  const today = useToday();
  const [selected, setSelected] = useState('ClientProgress');
  const [isLocked, setIsLocked] = useState(false);
  const isFirstDrawn = useIsFirstPageDrawn();

  /** A part may have failed alone: nobody should read that there is nothing. */
  const orRetry = (part: unknown, page: ReactNode) =>
    hasLoadFailed(query, part) ? <RetryAlert m="$16" onRetry={query.refetch} /> : page;
  const lacksCheckIns = getGaps(query.client, query.observable).some(
    ([, part, ...place]) => part === CHECK_INS && !isKnown(client[CHECK_INS], place),
  );
  const {fitnessPackage, clientPeriod, weightGoal, measurementHistory} = client;
  const lacksFacts = [fitnessPackage?.mealPlans, clientPeriod, weightGoal, measurementHistory].some(part =>
    hasFieldFailed(query, part),
  );
  const pages = [
    {
      key: 'ClientProgress',
      title: t('status.title'),
      component: orRetry(
        client[CHECK_INS],
        <StatusPage client={client} lockTabs={setIsLocked} onRetry={lacksCheckIns ? query.refetch : undefined} />,
      ),
    },
    {
      key: 'ClientReminders',
      title: t('reminders.title'),
      component: orRetry(
        client.reminders,
        <ClientReminders client={client} isInFront={selected === 'ClientReminders'} />,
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
          {lacksFacts && <RetryAlert m="$16" onRetry={query.refetch} />}
          <ClientMisc profile={client} hasGaps={lacksFacts} />
        </YStack>
      ),
    },
  ];
  return (
    <Tabs
      index={Math.max(
        0,
        pages.findIndex(({key}) => key === selected),
      )}
      onIndexChange={index => setSelected(pages[index]!.key)}
      routes={pages.map(page => (isFirstDrawn || page.key === selected ? page : {...page, component: null}))}
      isLocked={isLocked}
    />
  );
}

/** The other pages are built after the first is there to be read, and never hold up a press. */
function useIsFirstPageDrawn() {
  const [isDrawn, setIsDrawn] = useState(false);
  const isOpen = useIsMounted();
  useEffect(() => {
    const build = () => isOpen() && startTransition(() => setIsDrawn(true));
    void ClientProgress.preload().then(() => requestAnimationFrame(() => setTimeout(build)));
  }, [isOpen]);
  return isDrawn;
}
