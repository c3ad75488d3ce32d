import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {
  CheckinWidget_MeasurementHistoryDocument as CheckinWidget_MeasurementHistoryQuery,
  type CheckinWidget_MeasurementHistoryQuery as MeasurementHistory,
} from '@/api/operations/check-ins/CheckInHistory.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {WidgetHeader, WidgetHeaderButton} from '@/shared/screen';
import {Button, Card} from '@/ui';

import {CheckinWidgetListItem} from './CheckinWidgetListItem';

const FIRST_PAGE = 3;
const NEXT_PAGES = 4;

const getHistory = (data: MeasurementHistory | undefined) => data?.me?.profile?.measurementHistoryWithPagination;

/** The client's check-ins, newest first. */
export function CheckInWidget() {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {data, error, fetchMore} = useQuery(CheckinWidget_MeasurementHistoryQuery, {
    variables: {input: {limit: FIRST_PAGE}},
  });
  const [isLoadingMore, setIsLoadingMore] = useState(false);

  const history = getHistory(data);
  // The widget's frame says that something is missing. What is known stays.
  if (error && !history) throw error;
  const measurements = history?.measurements ?? [];
  if (measurements.length === 0) return null;

  const startCheckIn = () => {
    trackEvent({feature: 'CheckIn', action: 'CheckInStarted', pageOrScreen: 'YouScreen', source: 'CheckInWidget'});
    navigation.navigate('CheckInScreen');
  };

  const seeMore = async () => {
    setIsLoadingMore(true);
    try {
      await fetchMore({
        variables: {input: {offset: measurements.length, limit: NEXT_PAGES}},
        updateQuery: (shown, {fetchMoreResult}) => appendPage(shown as MeasurementHistory, fetchMoreResult),
      });
    } catch {
      // The button is still there.
    } finally {
      setIsLoadingMore(false);
    }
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
      {measurements.length < (history?.total ?? 0) && (
        <Button
          size="sm"
          colorVariant="ghost"
          alignSelf="center"
          text={t('activity_tracker.see_more')}
          loading={isLoadingMore}
          onPress={() => void seeMore()}
        />
      )}
    </WidgetHeader>
  );
}

/** The first page says how many there are in all, and which was the first. */
function appendPage(shown: MeasurementHistory, page: MeasurementHistory): MeasurementHistory {
  const history = getHistory(shown);
  const more = getHistory(page)?.measurements;
  if (!history || !more?.length) return shown;
  const known = history.measurements ?? [];
  // A check-in that was sent from another phone meanwhile has moved the pages.
  const measurements = [...known, ...more.filter(({id}) => known.every(one => one.id !== id))];
  return {
    ...shown,
    me: {
      ...shown.me!,
      profile: {...shown.me!.profile!, measurementHistoryWithPagination: {...history, measurements}},
    },
  };
}
