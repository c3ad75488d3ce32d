import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';
import {memo, useCallback, useEffect} from 'react';
import {FlatList, type ListRenderItem, StyleSheet} from 'react-native';

import {ClientWorkoutHistoryDocument as clientWorkoutHistoryQuery} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useLocale, useMobileTranslation, weekSpanDateFormat} from '@/i18n';
import {ErrorScreen} from '@/shared/errors';
import {CenteredActivityIndicator, StatusBar} from '@/shared/screen';
import {XStack, YStack} from '@/ui';
import {useLatestCallback} from '@/ui/controls/useLatestCallback';
import {Illustration} from '@/ui/illustrations/Illustration';
import {legacyColors, LegacyText} from '@/ui/legacy';

import {DocumentsEmptyState} from '../DocumentsEmptyState';
import {FringeDate} from './FringeDate';
import {appendPage, type LoggedWorkout, startsWeek} from './historyPages';
import {WorkoutHistoryCard} from './WorkoutHistoryCard';

/** Every workout that the client has logged, week by week. */
export function WorkoutHistoryScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.progress_history'});
  useWayToFirstScreen();
  const {data, error, networkStatus, refetch, fetchMore} = useQuery(clientWorkoutHistoryQuery, {
    variables: {offset: 0},
  });
  const workouts = data?.clientWorkout ?? [];
  const isAsking = networkStatus < NetworkStatus.ready;
  const refresh = () => void refetch().catch(() => undefined);

  if (error && networkStatus !== NetworkStatus.loading)
    return <ErrorScreen error={error} module="WorkoutHistoryScreen" onPressRetry={refresh} />;
  if (isAsking && !data?.clientWorkout) return <CenteredActivityIndicator />;
  if (workouts.length === 0)
    return <DocumentsEmptyState title={t('no_tracked_workouts')} desc={t('no_tracked_workouts_desc')} />;

  const loadMore = ({distanceFromEnd}: {distanceFromEnd: number}) => {
    if (distanceFromEnd < 0 || isAsking) return;
    // What is there stays when it fails, and the next time that the end comes near asks again.
    fetchMore({
      variables: {offset: workouts.length},
      updateQuery: (shown, {fetchMoreResult}) => appendPage(shown as typeof fetchMoreResult, fetchMoreResult),
    }).catch(() => undefined);
  };
  return (
    <>
      <StatusBar style="dark" />
      <WorkoutList
        workouts={workouts}
        refreshing={isAsking && networkStatus !== NetworkStatus.fetchMore}
        onRefresh={refresh}
        onEndReached={loadMore}
      />
    </>
  );
}

/** Below the history may lie what the client has just finished: a way back to it would save it again. */
function useWayToFirstScreen() {
  const navigation = useNavigation();
  useEffect(
    () =>
      navigation.addListener('beforeRemove', event => {
        if (event.data.action.type !== 'GO_BACK') return;
        event.preventDefault();
        navigation.dispatch(StackActions.popToTop());
      }),
    [navigation],
  );
}

interface WorkoutListProps {
  workouts: readonly LoggedWorkout[];
  refreshing: boolean;
  onRefresh: () => void;
  onEndReached: (info: {distanceFromEnd: number}) => void;
}

function WorkoutList({workouts, ...list}: WorkoutListProps) {
  const locale = useLocale();
  const openWorkout = useOpenWorkout();
  const renderWorkout = useCallback<ListRenderItem<LoggedWorkout>>(
    ({item, index}) => (
      <WorkoutRow workout={item} startsWeek={startsWeek(item, workouts[index - 1], locale)} onPress={openWorkout} />
    ),
    [workouts, locale, openWorkout],
  );
  return (
    // A refresh leaves the first page of many, and a FlashList fails when there are suddenly fewer rows.
    <FlatList
      {...list}
      data={workouts}
      keyExtractor={({id}) => id}
      renderItem={renderWorkout}
      initialNumToRender={10}
      onEndReachedThreshold={0.6}
      ListFooterComponent={NoMoreWorkouts}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

function useOpenWorkout() {
  const navigation = useNavigation();
  const {newTrainingTracker} = useCoachFeatures();
  return useLatestCallback((id: string) => {
    if (newTrainingTracker) navigation.navigate('TrainingSessionHistoryScreen', {clientWorkoutId: id});
    else navigation.navigate('WorkoutHistorySessionScreen', {id});
  });
}

interface WorkoutRowProps {
  workout: LoggedWorkout;
  startsWeek: boolean;
  onPress: (id: string) => void;
}

const WorkoutRow = memo(function WorkoutRow({workout, startsWeek: hasHeading, onPress}: WorkoutRowProps) {
  const {id, startAt, sessionName, ...card} = workout;
  return (
    <>
      {hasHeading && <WeekHeading date={startAt} />}
      <XStack accessibilityRole="button" pr="$16" pb="$12" onPress={() => onPress(id)} pressStyle={{opacity: 0.5}}>
        <FringeDate date={startAt} />
        <WorkoutHistoryCard {...card} title={sessionName} />
      </XStack>
    </>
  );
});

function WeekHeading({date}: {date: string}) {
  const {t} = useMobileTranslation();
  const locale = useLocale();
  return (
    <LegacyText
      variant="subtitle2"
      color="text.secondaryText"
      textTransform="uppercase"
      accessibilityRole="header"
      pl="$64"
      pt="$12"
      pb="$8"
    >
      {weekSpanDateFormat(date, t, locale)}
    </LegacyText>
  );
}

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

const styles = StyleSheet.create({
  list: {flex: 1, backgroundColor: legacyColors.background},
  content: {paddingTop: 8, paddingBottom: 32},
});
