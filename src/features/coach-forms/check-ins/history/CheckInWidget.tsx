/*
 * Lists the client's latest check-ins on a card, loads older ones on request and offers to start a
 * new one. The query fetches the first page, and usePages derives the following requests from the
 * number of rows already there and the total reported by the backend. The id of the very first
 * check-in comes with the history, so its row can be marked whichever page it's on.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {CheckinWidget_MeasurementHistoryDocument as CheckinWidget_MeasurementHistoryQuery} from '@/api/operations/check-ins/CheckInHistory.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {usePages, WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {FailedWidget, hasLoadFailed} from '@/shared/widgets';
import {Button, Card} from '@/ui';

import {CheckinWidgetListItem} from './CheckinWidgetListItem';

const FIRST_PAGE = 3;
/**
 * With 9 check-ins, the list grows from 3 to 7 to 9 rows: the requests start at offsets 0, 3 and
 * 7, and the last one returns just two.
 */
const NEXT_PAGES = 4;

export function CheckInWidget() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const query = useQuery(CheckinWidget_MeasurementHistoryQuery, {
    variables: {input: {limit: FIRST_PAGE}},
  });
  const history = query.data?.me?.profile?.measurementHistoryWithPagination;
  const {
    items: measurements,
    hasMore,
    isLoadingMore,
    tryAgain: seeMore,
  } = usePages(query, {
    items: ({me}) => me?.profile?.measurementHistoryWithPagination?.measurements,
    next: ({length}, {me}) =>
      length < (me?.profile?.measurementHistoryWithPagination?.total ?? 0) && {
        input: {offset: length, limit: NEXT_PAGES},
      },
    first: limit => ({input: {limit}}),
    total: ({me}) => me?.profile?.measurementHistoryWithPagination?.total,
  });

  // Has to come before the check for an empty list. A failed load can leave the list empty too,
  // and the widget would vanish instead of offering a retry.
  if (hasLoadFailed(query, history?.measurements))
    return <FailedWidget header={t('activity_tracker.check_ins')} query={query} />;
  // Also covers the time before the first page arrives, so the header and its add button appear
  // together with the rows.
  if (measurements.length === 0) return null;

  const startCheckIn = () => {
    trackEvent({feature: 'CheckIn', action: 'CheckInStarted', pageOrScreen: 'YouScreen', source: 'CheckInWidget'});
    navigation.navigate('CheckInScreen');
  };

  return (
    <WidgetHeader
      mx="$16"
      header={t('activity_tracker.check_ins')}
      rightElement={<WidgetHeaderButton text={t('common.add_new')} onPress={startCheckIn} />}
    >
      <Card p={0}>
        {measurements.map((measurement, index) => (
          <CheckinWidgetListItem
            key={measurement.id}
            measurement={measurement}
            isFirstItem={index === 0}
            isLastItem={index === measurements.length - 1}
            isFirstMeasurement={measurement.id === history?.firstMeasurementId}
          />
        ))}
      </Card>
      {hasMore && (
        <Button
          size="sm"
          colorVariant="ghost"
          alignSelf="center"
          text={t('activity_tracker.see_more')}
          loading={isLoadingMore}
          onPress={seeMore}
        />
      )}
    </WidgetHeader>
  );
}
