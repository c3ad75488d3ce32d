/*
 * Lists the sessions of the client's workout plans in a sheet and opens the chosen one. `Sessions`
 * picks between placeholders, an error with a retry, and the list. A press first closes the
 * sheets, then `useOpenSession` updates the read status in storage and navigates.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {Ref} from 'react';

import {
  FreeFormTrackerSheet_WorkoutPlanSessionsDocument,
  type FreeFormTrackerSheet_WorktoutSessionMetaDataFragment as PlannedSession,
} from '@/api/operations/activities/LogActivity.generated';
import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';
import {UncontrolledActionSheet, type UncontrolledActionSheetHandle} from '@/shared/action-sheet';
import {ErrorScreen} from '@/shared/errors';
import {ListItem} from '@/ui';

interface FreeFormTrackerSheetProps {
  ref?: Ref<UncontrolledActionSheetHandle>;
  /** Also closes the sheet that this one was opened from. */
  onClose: () => void;
}

export const FreeFormTrackerSheet = ({ref, onClose}: FreeFormTrackerSheetProps) => (
  <UncontrolledActionSheet ref={ref}>
    <Sessions onClose={onClose} />
  </UncontrolledActionSheet>
);

/** A separate component, so that each opening of the sheet refetches. */
function Sessions({onClose}: Pick<FreeFormTrackerSheetProps, 'onClose'>) {
  const openSession = useOpenSession();
  // `networkStatus` is used because, unlike `error`, it tells a running retry from a finished
  // failure.
  const {data, networkStatus, error, refetch} = useQuery(FreeFormTrackerSheet_WorkoutPlanSessionsDocument);
  const sessions = data?.me?.profile?.fitnessPackage?.workoutPlanSessions;
  // Statuses below `ready` (7) mean that a request is running, including a `refetch` (4). Sessions
  // that are already there stay visible meanwhile.
  if (!sessions && networkStatus < NetworkStatus.ready) {
    return Array.from({length: 10}, (_, index) => <ListItem.Loading key={index} startSkeleton="none" px={0} />);
  }
  // Only reached without sessions, so a failed refresh doesn't replace a list that can still be
  // used.
  if (!sessions && error) {
    // `refetch` rejects on failure. The error is shown from the query result, so the rejection is
    // swallowed to keep it from going unhandled.
    const retry = () => void refetch().catch(() => undefined);
    return <ErrorScreen error={error} module="FreeFormTrackerSheet" showGoBackButton={false} onPressRetry={retry} />;
  }
  // An empty list, or a missing one without an error, leaves the sheet blank.
  return sessions?.map((session, index) => (
    <ListItem
      key={`${session.sessionName} ${session.workoutPlanId} ${session.workoutSessionId}`}
      title={session.sessionName ?? ''}
      subtitle={session.workoutPlanName ?? ''}
      px={0}
      isLastItem={index === sessions.length - 1}
      onPress={() => {
        onClose();
        openSession(session);
      }}
    />
  ));
}

/**
 * Opening a session marks its plan version as read. If the client trained with an earlier version, the classic player
 * informs them.
 */
function useOpenSession() {
  const navigation = useNavigation();
  const {getDocumentReadStatus, markDocumentAsRead, markWorkoutVersionTrackingAsReset} = useStorageContext();
  return ({
    workoutSessionId: sessionId,
    workoutPlanVersionId,
    latestUniquePlanVersionId,
    createdAt,
    hasTrackedWorkouts,
  }: PlannedSession) => {
    // Both ids are needed for the route. Without them, nothing is marked as read either.
    if (!sessionId || !workoutPlanVersionId) return;
    // The creation time and the latest unique version are part of the key along with the id, so a
    // change in one of them can make a plan count as unread again.
    const versionKey = createDocumentKey({id: workoutPlanVersionId, createdAt, latestUniquePlanVersionId});
    // The status must be read before it is set. Later openings with the same key skip this block,
    // so the reset is marked once per key rather than on each visit.
    if (!getDocumentReadStatus(versionKey)) {
      markDocumentAsRead(versionKey);
      if (hasTrackedWorkouts) markWorkoutVersionTrackingAsReset(workoutPlanVersionId);
    }
    navigation.navigate('TrainingSessionOverviewScreen', {sessionId, workoutPlanVersionId});
  };
}
