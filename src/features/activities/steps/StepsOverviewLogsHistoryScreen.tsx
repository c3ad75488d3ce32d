/*
 * Lists step logs from newest months to older ones, loading further months on request. The screen
 * itself loads page 0 through useStepLogs and counts the older pages, each of which is an
 * OlderStepLogs component with its own query, loading state and retry. One button at the end of
 * the list serves for loading more, for showing progress and for retrying. Pressing a log opens
 * LogStepsScreen with the values of that log as params.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {isBefore} from 'date-fns';
import {useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {
  type StepsOverviewLogsHistoryScreen_TrackingStepLogsQuery as History,
  StepsOverviewLogsHistoryScreen_TrackingStepLogsDocument as StepsOverviewLogsHistoryScreenQuery,
} from '@/api/operations/activities/Steps.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useLocalisedNumberFormat} from '@/shared/formatting';
import {MeasurementListItem} from '@/shared/measurement';
import {QueryContent} from '@/shared/screen';
import {getLoadedList} from '@/shared/widgets';
import {Button, Card, ScrollView} from '@/ui';

import {UNKNOWN} from '../overview/stats/Stat';
import {getActivitySourceText} from './getActivitySourceText';
import {getLogWindow} from './stepRules';

/**
 * The generated query type is nullable at each level, so every step needs NonNullable before the
 * next one can be indexed.
 */
type StepLog = NonNullable<NonNullable<NonNullable<History['me']>['profile']>['trackingStepHistory']>[number];

/** One query per page, so that a changed log refreshes all pages. */
function useStepLogs(page: number, today: Date) {
  // On 15 March 2026, page 0 starts on 1 February and page 1 covers 1 January to 1 February. A log
  // at midnight on 1 February matches both queries and is kept on page 0 only.
  const {from, to} = getLogWindow(page, today);
  const query = useQuery(StepsOverviewLogsHistoryScreenQuery, {
    variables: {from: from.toISOString(), to: to.toISOString()},
  });
  // The server includes both ends, so a log at midnight on the first of a month would appear on two pages.
  const isOfPage = ({trackedAt}: StepLog) => page === 0 || !trackedAt || isBefore(trackedAt, to);
  return {query, logs: getLoadedList(query, query.data?.me?.profile?.trackingStepHistory)?.filter(isOfPage)};
}

export function StepsOverviewLogsHistoryScreen() {
  const {bottom} = useSafeAreaInsets();
  // All pages get the same day, so that their windows adjoin without gaps or overlaps.
  const today = useToday();
  // The number of pages after page 0. Raising it mounts another OlderStepLogs, which starts its
  // query.
  const [olderPages, setOlderPages] = useState(0);
  const {query, logs} = useStepLogs(0, today);
  const seeMore = () => setOlderPages(olderPages + 1);

  return (
    <QueryContent query={query} select={() => logs} module="stepLogs">
      {latestLogs => (
        <ScrollView f={1} bg="$surfaceTertiary" contentContainerStyle={{p: '$16', pb: bottom + 20}}>
          <Card>
            <StepLogs logs={latestLogs} />
            {olderPages === 0 && <SeeMoreButton onPress={seeMore} />}
            {Array.from({length: olderPages}, (_, index) => (
              <OlderStepLogs
                key={index}
                page={index + 1}
                today={today}
                onSeeMore={index + 1 === olderPages ? seeMore : undefined}
              />
            ))}
          </Card>
        </ScrollView>
      )}
    </QueryContent>
  );
}

interface OlderStepLogsProps {
  page: number;
  today: Date;
  /** Only set for the last page, which shows the button. */
  onSeeMore?: () => void;
}

/**
 * Renders nothing but the button while its page loads or after it failed. An earlier page that
 * failed keeps its button too, so it can still be retried.
 */
function OlderStepLogs({page, today, onSeeMore}: OlderStepLogsProps) {
  const {query, logs} = useStepLogs(page, today);
  // An error counts only if there are no logs to show, so logs that are already there stay visible
  // without a retry button.
  const hasFailed = Boolean(query.error && !logs);
  // The rejection is swallowed to avoid an unhandled promise, as a failure already reaches the
  // component through query.error.
  const retry = () => void query.refetch().catch(() => undefined);
  return (
    <>
      {logs && <StepLogs logs={logs} />}
      {(onSeeMore || hasFailed) && (
        <SeeMoreButton hasFailed={hasFailed} isLoading={!logs && !hasFailed} onPress={hasFailed ? retry : onSeeMore} />
      )}
    </>
  );
}

/**
 * Everything is optional because page 0 passes just onPress: its loading and errors are handled by
 * QueryContent.
 */
interface SeeMoreButtonProps {
  hasFailed?: boolean;
  isLoading?: boolean;
  onPress?: () => void;
}

function SeeMoreButton({hasFailed = false, isLoading, onPress}: SeeMoreButtonProps) {
  const {t} = useMobileTranslation();
  return (
    <Button
      mt="$8"
      colorVariant="ghost"
      text={hasFailed ? t('error.load') : t('activity_tracker.see_more')}
      loading={isLoading}
      onPress={onPress}
    />
  );
}

/**
 * A null count is shown as a dash, not as 0. The params of LogStepsScreen are optional but not
 * nullable, so null becomes undefined on the way there.
 */
function StepLogs({logs}: {logs: StepLog[]}) {
  const {t} = useMobileTranslation();
  const {getLocalisedNumber} = useLocalisedNumberFormat();
  const navigation = useNavigation();
  return logs.map(({id, count, source, trackedAt}) => (
    <MeasurementListItem
      key={id}
      date={trackedAt ?? ''}
      value={count === null ? UNKNOWN : getLocalisedNumber(count)}
      unit={t('goals.short_unit_steps')}
      source={
        source === TrackingActivitySource.Manual
          ? t('activity_overview.manual_log')
          : source && t('activity_overview.source', {source: getActivitySourceText(source)})
      }
      onPress={() =>
        navigation.navigate('LogStepsScreen', {
          editLogId: id,
          count: count ?? undefined,
          trackedAt: trackedAt ?? undefined,
          source: source ?? undefined,
        })
      }
    />
  ));
}
