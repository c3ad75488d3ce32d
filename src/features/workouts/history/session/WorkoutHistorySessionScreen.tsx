/*
 * Shows one logged workout: header, feedback scores, the client's comment and the sets with what
 * was recorded. Three queries feed it, and the early returns depend on their order: wait while a
 * missing part loads, offer a retry if one has failed, then fall back to the not-found screen if
 * there is no item. Only after that is `item` known to exist. The recorded sets travel down
 * through `WorkoutPerformanceContext` instead of props. `newTrainingTracker` switches the look
 * here, in `Loading` and in the comment.
 */
import {useNavigation} from '@react-navigation/native';
import {differenceInSeconds} from 'date-fns';
import {useMemo, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useCoachFeatures, useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {ErrorScreen, isNotFound, NotFoundScreen} from '@/shared/errors';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, StatusBar} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {useCurrentWorkoutId, useIsWorkoutBeingSaved} from '@/shared/workouts/log';
import {IconButton, Stack, Text, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {legacyColors} from '@/ui/legacy';

import {WorkoutPerformanceContext} from '../../player/exercise-card/setPerformance';
import {useClientWorkoutHistoryItemQuery} from '../../player/logged/useClientWorkoutHistoryItemQuery';
import {useConvertedWorkoutHistorySessionQuery} from '../../player/logged/useConvertedWorkoutHistorySessionQuery';
import {SessionHistoryContainer} from '../sets/SessionHistoryContainer';
import {assignLegacySets} from '../sets/sessionSets';
import {SessionFeedback} from './SessionFeedback';
import {SessionHeader} from './SessionHeader';
import {SessionTopSection, SessionWrapper} from './SessionWrapper';

export function WorkoutHistorySessionScreen() {
  const id = useCurrentWorkoutId(useParams('WorkoutHistorySessionScreen').id);
  const isBeingSaved = useIsWorkoutBeingSaved(id);
  const {newTrainingTracker} = useCoachFeatures();
  const {coachAvatarPath} = useProfile();
  // Kept here because two siblings share it: `SessionHeader` changes it and `SessionWrapper` reads
  // it.
  const [headerTextVisible, setHeaderTextVisible] = useState(true);
  const itemQuery = useClientWorkoutHistoryItemQuery(id);
  const {workoutSessionData: sessionQuery, workoutPerformanceData: performanceQuery} =
    useConvertedWorkoutHistorySessionQuery({clientWorkoutId: id});

  const item = itemQuery.data?.profile?.clientWorkoutHistoryItem;
  const session = sessionQuery.data?.workoutSessionByClientWorkout;
  const recorded = performanceQuery.data?.clientSingleSession;
  // The context value must keep its identity: a new object on each render would re-render its
  // consumers whenever `headerTextVisible` changes. Until the queries have results, both lists
  // count as empty, which does no harm because the early returns below come first.
  const performance = useMemo(
    () => ({clientExerciseSetPerformance: assignLegacySets(recorded ?? [], session?.workoutSessionSets ?? [])}),
    [recorded, session?.workoutSessionSets],
  );

  // All three are required: without the performance, every set would look skipped.
  const parts = [
    {query: itemQuery, result: item},
    {query: sessionQuery, result: session?.workoutSessionSets},
    {query: performanceQuery, result: recorded},
  ];
  // A part that already has a result doesn't wait, so the content stays on screen while its query
  // loads again.
  if (parts.some(({query, result}) => !result && query.loading)) return <Loading />;
  // "Not found" is no failure here, since a retry wouldn't help. If the item is not found, it
  // drops out of this list and the `!item` check below decides. If only the session is not found,
  // the workout still appears, but without its sets and with `isEditable` false.
  const [failed, ...others] = parts
    .filter(({query, result}) => hasLoadFailed(query, result) && !isNotFound(query.error))
    .map(({query}) => query);
  if (failed) {
    // Asks again only for the parts that failed. The empty `catch` prevents an unhandled
    // rejection; a repeated failure comes back through the query's own `error`.
    const retry = () => [failed, ...others].forEach(({refetch}) => void refetch().catch(() => undefined));
    return <ErrorScreen error={failed.error} module="WorkoutHistorySessionScreen" onPressRetry={retry} />;
  }
  // The server replaces a corrected workout, so the old one can be gone before the response arrives.
  if (!item) return isBeingSaved ? <Loading /> : <NotFoundScreen />;

  // Header and duration share this interval. `differenceInSeconds` drops fractions, so 90.9
  // seconds become 90.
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

/**
 * Without `newTrainingTracker`, the spinner brings its own status bar and a back button below the
 * top inset, so the user can leave while data is loading or a correction is being saved.
 */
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

/**
 * The screen renders this only if the comment isn't empty, so there is no empty state. The `!` at
 * the call relies on the same check.
 */
function WorkoutHistorySessionScreenComment({comment}: {comment: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {newTrainingTracker} = useCoachFeatures();
  if (newTrainingTracker)
    return (
      <YStack px="$16" pb="$16">
        <Text variant="body2" color="$textSecondary">
          {t('comment')}
        </Text>
        <Text variant="body2">{comment}</Text>
      </YStack>
    );
  return (
    <YStack mx="$16" p="$12" gap="$4" bg="$surfacePrimary" borderWidth={1} borderColor="$borderPrimary" br="$8">
      <Text variant="subtitle2Bold">{t('comment')}</Text>
      <Text variant="body2">{comment}</Text>
    </YStack>
  );
}
