/*
 * Shows the client's logged workouts as an endless list with a heading above the first workout of
 * each week. One query feeds both the state checks and usePages, which supplies the joined items,
 * the loading of further pages and the footer state. Tapping a row opens the session screen that
 * fits the coach's features, and going back from the list leads to the first screen of the stack.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';
import {getDate} from 'date-fns';
import {memo, useEffect} from 'react';
import {StyleSheet} from 'react-native';

import {
  ClientWorkoutHistoryDocument as clientWorkoutHistoryQuery,
  type ClientWorkoutHistoryQuery,
} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useToday} from '@/core/react/today';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useLocale, useMobileTranslation, weekSpanDateFormat} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {useFormatDate} from '@/shared/formatting';
import {CenteredActivityIndicator, NextPageRow, StatusBar, usePages} from '@/shared/screen';
import {XStack, YStack} from '@/ui';
import {Illustration} from '@/ui/illustrations/Illustration';
import {List} from '@/ui/layout/List';
import {legacyColors, LegacyText} from '@/ui/legacy';

import {DocumentsEmptyState} from '../DocumentsEmptyState';
import {WorkoutHistoryCard} from './WorkoutHistoryCard';

/**
 * One entry of the query's list, with the null of the list itself stripped.
 */
type LoggedWorkout = NonNullable<ClientWorkoutHistoryQuery['clientWorkout']>[number];

export function WorkoutHistoryScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.progress_history'});
  useBackToFirstScreen();
  const formatWeek = useFormatWeek();
  const openWorkout = useOpenWorkout();
  const query = useQuery(clientWorkoutHistoryQuery, {variables: {offset: 0}});
  const {data, error, networkStatus, refetch} = query;
  // The next offset is the number of items loaded so far: after 20 workouts, the next request
  // starts at offset 20.
  const pages = usePages(query, {
    items: ({clientWorkout}) => clientWorkout,
    next: ({length}) => ({offset: length}),
    first: pageSize => ({pageSize}),
  });
  // Apollo numbers its running states below ready: loading is 1, fetchMore 3, refetch 4, ready 7
  // and error 8. A failed query thus counts as finished, while loading a further page counts as
  // fetching, which is why the pull-down spinner also checks isLoadingMore.
  const isFetching = networkStatus < NetworkStatus.ready;
  // A failed refetch also rejects its promise. Catching it here avoids an unhandled rejection; the
  // screen reads the failure from the query's error instead.
  const refresh = () => void refetch().catch(() => undefined);

  // The order of these checks matters. An error takes the whole screen just when there are no
  // workouts to show, so a failed refresh leaves loaded rows in place. It is tested before the
  // empty state, which would otherwise tell the client that nothing was tracked.
  if (error && pages.items.length === 0 && networkStatus !== NetworkStatus.loading)
    return <ErrorScreen error={error} module="WorkoutHistoryScreen" onPressRetry={refresh} />;
  // Limited to the case without data, so that a pull to refresh keeps the list on screen.
  if (isFetching && !data?.clientWorkout) return <CenteredActivityIndicator />;
  if (pages.items.length === 0)
    return <DocumentsEmptyState title={t('no_tracked_workouts')} desc={t('no_tracked_workouts_desc')} />;

  return (
    <>
      <StatusBar style="dark" />
      <List
        data={pages.items}
        keyExtractor={({id}) => id}
        renderItem={({item, index}) => {
          // Undefined for index 0, so the first row gets its heading. Further down, two neighbours
          // whose headings read the same belong together, and the lower one receives an empty
          // text.
          const above = pages.items[index - 1];
          const week = formatWeek(item);
          return (
            <WorkoutRow workout={item} week={above && formatWeek(above) === week ? '' : week} onPress={openWorkout} />
          );
        }}
        refreshing={isFetching && !pages.isLoadingMore}
        onRefresh={refresh}
        onEndReached={pages.loadMore}
        onEndReachedThreshold={0.6}
        ListFooterComponent={pages.isLoadingMore || pages.hasFailed ? <NextPageRow {...pages} /> : <NoMoreWorkouts />}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </>
  );
}

/** The workout that was just finished may still be on the stack, and going back to it would save it again. */
function useBackToFirstScreen() {
  const navigation = useNavigation();
  // The effect returns what addListener returns, the unsubscribe function, so the listener goes
  // away with the screen.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', event => {
        // popToTop removes this screen as well and fires beforeRemove again, now with the type
        // POP_TO_TOP. Letting other types through keeps this from looping.
        if (event.data.action.type !== 'GO_BACK') return;
        event.preventDefault();
        navigation.dispatch(StackActions.popToTop());
      }),
    [navigation],
  );
}

function useOpenWorkout() {
  const navigation = useNavigation();
  const {newTrainingTracker} = useCoachFeatures();
  // The two session screens expect the same id under different parameter names.
  return useLatestCallback((id: string) => {
    if (newTrainingTracker) navigation.navigate('TrainingSessionHistoryScreen', {clientWorkoutId: id});
    else navigation.navigate('WorkoutHistorySessionScreen', {id});
  });
}

/** The heading of a week, shown above its first workout. */
function useFormatWeek() {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  const today = useToday();
  return ({startAt}: LoggedWorkout) => weekSpanDateFormat(startAt, t, locale, today);
}

interface WorkoutRowProps {
  workout: LoggedWorkout;
  /** Heading of the week, or empty if the previous workout has the same one. */
  week: string;
  onPress: (id: string) => void;
}

/**
 * The heading arrives as a plain string, which memo compares by value, so an unchanged week
 * doesn't redraw the row.
 */
const WorkoutRow = memo(function WorkoutRow({workout, week, onPress}: WorkoutRowProps) {
  // Takes out what the row itself needs; the remaining fields, such as scores and percentage, are
  // spread onto the card.
  const {id, startAt, sessionName, ...card} = workout;
  return (
    <>
      {week && <WeekHeading>{week}</WeekHeading>}
      <XStack accessibilityRole="button" pr="$16" pb="$12" onPress={() => onPress(id)} pressStyle={{opacity: 0.5}}>
        <FringeDate date={startAt} />
        <WorkoutHistoryCard {...card} title={sessionName} />
      </XStack>
    </>
  );
});

/**
 * The left padding equals the width of the date column, which lines the heading up with the cards.
 */
const WeekHeading = ({children}: {children: string}) => (
  <LegacyText
    variant="subtitle2"
    color="text.secondaryText"
    textTransform="uppercase"
    accessibilityRole="header"
    pl="$64"
    pt="$12"
    pb="$8"
  >
    {children}
  </LegacyText>
);

function NoMoreWorkouts() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.progress_history'});
  return (
    <YStack ai="center" gap="$12" py="$24">
      <Illustration name="ShoesIllustration" />
      <LegacyText variant="subtitle2" color="text.secondaryText" textTransform="uppercase">
        {t('no_more_workouts')}
      </LegacyText>
    </YStack>
  );
}

/** Weekday above day: "MON", "4". */
function FringeDate({date}: {date: string}) {
  // getDate reads the day in the device's time zone, so a workout close to midnight UTC can fall
  // on a neighbouring day.
  const {formatDate} = useFormatDate();
  return (
    <YStack w="$64" pt="$12" ai="center">
      <LegacyText variant="caption" color="text.secondaryText" textTransform="uppercase">
        {formatDate(date, {format: 'none', weekday: 'short'})}
      </LegacyText>
      <LegacyText variant="h5">{String(getDate(date))}</LegacyText>
    </YStack>
  );
}

const styles = StyleSheet.create({
  list: {flex: 1, backgroundColor: legacyColors.background},
  content: {paddingTop: 8, paddingBottom: 32},
});
