/*
 * Runs one training session, either a new workout or the correction of a logged one, and shares
 * its state with the slides or the list through `TrainingSessionProvider`. The route's
 * `clientWorkoutId` decides between the two. A new workout stores its slide, sets and times under
 * the session's metadata so that it can be resumed, while a correction keeps a separate draft and
 * leaves that progress alone. Completed sets flow from the performance items into the totals, the
 * recorded activity time and the end of the session.
 */
import {useStore} from 'jotai';
import {memo, useEffect, useState} from 'react';
import {useAnimatedReaction} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {VIDEO_POSITIONS_KEY} from '@/core/storageKeys';
import {useParams} from '@/shared/navigation';
import {useIsWorkoutBeingSaved, workoutEditDraft} from '@/shared/workouts/log';

import {TrainingSessionListView} from '../list/TrainingSessionListView';
import {useCorrectionsDraft} from '../log/useCorrectionsDraft';
import {useCalculateTotalSets} from '../model/counters';
import type {SavedPerformance} from '../model/performanceItems';
import {PersistentObject} from '../model/PersistentObject';
import {TrainingSessionProvider, type VideoProgressKey} from '../model/TrainingSessionContext';
import {useSlides} from '../model/useSlides';
import {useSlideSharedValue} from '../model/useSlideSharedValue';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';
import {useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';
import {type Session, SessionSlides} from './SessionSlides';
import {useFeedbackPrompt} from './useFeedbackPrompt';
import {useSessionEnd} from './useSessionEnd';
import {useSessionTime} from './useSessionTime';

interface TrainingSessionPlayerProps {
  /** In the server's units. */
  session: Session;
  /** The sets of the logged workout to correct, in the server's units. */
  savedPerformance?: SavedPerformance[];
  hasGivenFeedback: boolean;
  /** Whether to show one list instead of slides. */
  isList: boolean;
}

/**
 * Stored positions expire after 72 hours. Throttling limits the writes while a video plays and
 * reports its position again and again.
 */
const createVideoProgress = () =>
  new PersistentObject<VideoProgressKey, number>({
    key: VIDEO_POSITIONS_KEY,
    autoDiscardAfterInHours: 72,
    autoSaveMode: {throttle: 5000},
  });

export const TrainingSessionPlayer = memo(function TrainingSessionPlayer({
  session: plannedSession,
  savedPerformance,
  hasGivenFeedback,
  isList,
}: TrainingSessionPlayerProps) {
  const {workoutSessionId, clientWorkoutId, taskId} = useParams('TrainingSessionScreen');
  // A correction must not touch the stored progress of a new workout of the same session, so this
  // flag guards the places that would write it.
  const isEditing = Boolean(clientWorkoutId);
  const {session, slides, plannedSlides} = useSlides(plannedSession);

  // Keep the first instance: a new one would store updates again after the session has ended.
  const [metadata] = useState(useTrainingSessionMetadata(plannedSession));
  const sessionTime = useSessionTime({metadata, isEditing});
  // Without a task in the route nothing is written, so an id stored by an earlier visit survives
  // when the session is resumed.
  useEffect(() => {
    if (taskId) metadata.updateSessionMetadata({taskId});
  }, [taskId, metadata]);
  // Computed once, because the stored slide changes with every swipe. The end slide counts as the
  // last exercise: with 10 slides, a stored 10 becomes 9. With no slides at all, the upper limit
  // is -1 and `Math.max` brings it back to 0.
  const initialSlide = useConst(() => {
    const lastSlide = isEditing ? 0 : (metadata.getSessionMetaData().lastSlideIndex ?? 0);
    return Math.max(0, Math.min(lastSlide, slides.length - 1));
  });
  const {currentSlide, onOffsetChange} = useSlideSharedValue(initialSlide);
  // Writes to storage, so it has to run on the JavaScript thread. The reaction below runs on the
  // UI thread and hands the slide over with `scheduleOnRN`.
  const storeSlide = (lastSlideIndex: number) => metadata.updateSessionMetadata({lastSlideIndex});
  useAnimatedReaction(
    () => currentSlide.get(),
    (slide, previous) => {
      // On the reaction's first run `previous` is null, so the initial slide is stored as well.
      if (!isEditing && slide !== previous) scheduleOnRN(storeSlide, slide);
    },
  );

  // Sets are recorded against the planned slides, while the pages show the converted `slides`. A
  // null storage key keeps corrections out of the session's stored progress. Each stored set also
  // counts as activity, from which the session's time is worked out.
  const {
    performanceItemsMap,
    getPerformanceItem,
    getPerformanceData,
    unmatchedPerformance,
    cleanPerformanceItemsStorage,
  } = useTrainingPerformanceItems({
    slides: plannedSlides,
    savedPerformance,
    sessionStorageKey: isEditing ? null : metadata.trainingSessionStorageKey,
    onStored: sessionTime.recordActivity,
  });
  const {totalSets, getCompletionPercentage} = useCalculateTotalSets(session.workoutSessionSets);
  useCorrections({items: performanceItemsMap, savedPerformance});
  const videoProgressPersister = useConst(createVideoProgress);

  // A correction has just its draft to clear. A new workout has three stores, and all of them must
  // go, or the next visit would bring back part of the discarded session.
  const discardSessionData = useLatestCallback(() => {
    if (clientWorkoutId) return workoutEditDraft(clientWorkoutId).clear();
    metadata.clearSessionMetadata();
    cleanPerformanceItemsStorage();
    videoProgressPersister.clearAll();
  });
  // Saves are looked up by the logged workout's id for a correction and by the session's id for a
  // new workout. While one is running, the context offers no `discardSessionData`.
  const isBeingSaved = useIsWorkoutBeingSaved(clientWorkoutId ?? workoutSessionId);
  const {provideFeedback, askForFeedback} = useFeedbackPrompt({hasGivenFeedback});
  const {endSession} = useSessionEnd({
    session,
    metadata,
    getPerformanceData,
    unmatchedPerformance,
    getCompletionPercentage,
    sessionTime,
    discardSessionData,
    askForFeedback,
  });

  // The list and the slides sit under the same provider and read the same items, so the mode
  // changes just the presentation.
  return (
    <TrainingSessionProvider
      value={{
        videoProgressPersister,
        startTime: sessionTime.startTime,
        isEditing,
        discardSessionData: isBeingSaved ? undefined : discardSessionData,
        endSession,
        currentSlideSharedValue: currentSlide,
        trackingActivityType: session.trackingActivityType,
        getPerformanceItem,
        // A function, so that it counts the sets when it is called and not when the player last
        // rendered. With 5 of 20 sets done it returns false.
        isComplete: () => getPerformanceData().length >= totalSets,
        provideFeedback,
        savePausedSessionDuration: sessionTime.savePausedSessionDuration,
      }}
    >
      {isList ? (
        <TrainingSessionListView
          session={session}
          performanceItemsMap={performanceItemsMap}
          getPerformanceItem={getPerformanceItem}
        />
      ) : (
        <SessionSlides
          session={session}
          slides={slides}
          initialSlide={initialSlide}
          onOffsetChange={onOffsetChange}
          totalSets={totalSets}
          getPerformanceData={getPerformanceData}
        />
      )}
    </TrainingSessionProvider>
  );
});

/** Stores corrections to a logged workout until they are saved, and restores them. */
function useCorrections(options: Omit<Parameters<typeof useCorrectionsDraft>[0], 'clientWorkoutId'>) {
  const {clientWorkoutId} = useParams('TrainingSessionScreen');
  const store = useStore();
  // Hooks can't be called conditionally, so a new workout passes an empty id. The checks on
  // `clientWorkoutId` below keep the draft unused in that case.
  const {completedValuesAtom, restore, persist} = useCorrectionsDraft({
    clientWorkoutId: clientWorkoutId ?? '',
    ...options,
  });
  // Runs once during the first render, so the restore starts before the effect below subscribes to
  // changes.
  useConst(() => clientWorkoutId && restore());
  const persistLatest = useLatestCallback(persist);
  // `store.sub` returns the function that unsubscribes, which serves as the effect's cleanup.
  useEffect(
    () => (clientWorkoutId ? store.sub(completedValuesAtom, persistLatest) : undefined),
    [clientWorkoutId, store, completedValuesAtom, persistLatest],
  );
}
