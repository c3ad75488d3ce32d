import {useNavigation} from '@react-navigation/native';
import {differenceInSeconds} from 'date-fns';
import {useMemo, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useCoachFeatures, useProfile} from '@/core/profile/useProfile';
import {ErrorScreen, isNotFound, NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, StatusBar} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {useCurrentWorkoutId} from '@/shared/workouts/log';
import {IconButton, Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {legacyColors} from '@/ui/legacy';

import {WorkoutPerformanceContext} from '../../player/exercise-card/setPerformance';
import {useClientWorkoutHistoryItemQuery} from '../../player/logged/useClientWorkoutHistoryItemQuery';
import {useConvertedWorkoutHistorySessionQuery} from '../../player/logged/useConvertedWorkoutHistorySessionQuery';
import {SessionHistoryContainer} from '../sets/SessionHistoryContainer';
import {placeOlderSets} from '../sets/sessionSets';
import {SessionFeedback} from './SessionFeedback';
import {SessionHeader} from './SessionHeader';
import {SessionTopSection, SessionWrapper} from './SessionWrapper';
import {WorkoutHistorySessionScreenComment} from './WorkoutHistorySessionScreenComment';

/** One logged workout: how it went, and what was done of what the coach had assigned. */
export function WorkoutHistorySessionScreen() {
  const id = useCurrentWorkoutId(useParams('WorkoutHistorySessionScreen').id);
  const {newTrainingTracker} = useCoachFeatures();
  const {coachAvatarPath} = useProfile();
  const [headerTextVisible, setHeaderTextVisible] = useState(true);
  const itemQuery = useClientWorkoutHistoryItemQuery(id);
  const {workoutSessionData: sessionQuery, workoutPerformanceData: performanceQuery} =
    useConvertedWorkoutHistorySessionQuery({clientWorkoutId: id});

  const item = itemQuery.data?.profile?.clientWorkoutHistoryItem;
  const session = sessionQuery.data?.workoutSessionByClientWorkout;
  const recorded = performanceQuery.data?.clientSingleSession;
  const performance = useMemo(
    () => ({clientExerciseSetPerformance: placeOlderSets(recorded ?? [], session?.workoutSessionSets ?? [])}),
    [recorded, session?.workoutSessionSets],
  );

  // Without what was done all of it would read as skipped.
  const parts = [
    {query: itemQuery, known: item},
    {query: sessionQuery, known: session?.workoutSessionSets},
    {query: performanceQuery, known: recorded},
  ];
  if (parts.some(({query, known}) => !known && query.loading)) return <Loading />;
  const [failed, ...others] = parts
    .filter(({query, known}) => hasLoadFailed(query, known) && !isNotFound(query.error))
    .map(({query}) => query);
  if (failed) {
    const retry = () => [failed, ...others].forEach(({refetch}) => void refetch().catch(() => undefined));
    return <ErrorScreen error={failed.error} module="WorkoutHistorySessionScreen" onPressRetry={retry} />;
  }
  if (!item) return <NotFoundScreen />;

  const interval = itemQuery.getInterval(itemQuery.data);
  const isClientCreated = item.isClientCreated ?? false;
  return (
    <Stack f={1} bg={newTrainingTracker ? '$surfacePrimary' : legacyColors.background}>
      <WorkoutPerformanceContext value={performance}>
        <SessionWrapper item={item} headerTextVisible={headerTextVisible}>
          <SessionTopSection>
            <SessionHeader
              clientWorkoutId={id}
              workoutPlanVersionId={item.workoutPlanVersionId ?? ''}
              workoutSessionId={item.workoutSessionId ?? ''}
              interval={interval}
              workoutPlanName={item.workoutPlanName}
              sessionName={item.sessionName}
              isClientCreated={isClientCreated}
              isEditable={Boolean(session)}
              setHeaderTextVisible={setHeaderTextVisible}
            />
            <SessionFeedback
              coachAvatar={coachAvatarPath}
              hasCoachImage={Boolean(coachAvatarPath)}
              enjoymentScore={item.enjoymentScore ?? 0}
              exhaustionScore={item.exhaustionScore ?? 0}
              completionPct={item.completionPct}
              isClientCreated={isClientCreated}
              durationInSeconds={differenceInSeconds(interval.end, interval.start)}
            />
            {Boolean(item.comment) && <WorkoutHistorySessionScreenComment comment={item.comment!} />}
          </SessionTopSection>
          {session && <SessionHistoryContainer session={session} isClientCreated={isClientCreated} />}
        </SessionWrapper>
      </WorkoutPerformanceContext>
    </Stack>
  );
}

function Loading() {
  const navigation = useNavigation();
  const {top} = useSafeAreaInsets();
  const {newTrainingTracker} = useCoachFeatures();
  if (newTrainingTracker) return <CenteredActivityIndicator />;
  return (
    <Stack f={1} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <CenteredActivityIndicator />
      <Stack pos="absolute" top={top} l="$8" h={48} jc="center">
        <IconButton
          icon="ChevronLeftIcon"
          hitSlop={20}
          onPress={navigation.goBack}
          {...getAccessibilityProps('button', 'back')}
        />
      </Stack>
    </Stack>
  );
}
