import {useMutation} from '@apollo/client/react';
import {useEffect, useMemo, useReducer} from 'react';

import {UseStreakLogic_MarkStreakAsCelebratedDocument} from '@/api/operations/goals/Streaks.generated';
import type {TrackingGoalType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {onRetryTriggered} from '@/core/retryTrigger';
import {useDateLocale} from '@/i18n';

import {createCelebrationRecords} from './celebrationRecords';
import {getCelebrations, getUnsentStreaks} from './celebrations';
import {type Streak, useStreakGoals} from './useStreakGoals';

/** What is to be celebrated, and the ways to say that it was. What was marked once is over, with or without reception. */
export function useStreaksLogic() {
  const {profileId} = useProfile();
  const {dateLocale} = useDateLocale();
  const {goals = [], isAskedAgain} = useStreakGoals();
  const records = useMemo(() => createCelebrationRecords(profileId), [profileId]);
  // The phone's records are no state of React's.
  const [, lookAgain] = useReducer((looks: number) => looks + 1, 0);

  const [markStreak] = useMutation(UseStreakLogic_MarkStreakAsCelebratedDocument, {context: {canRetry: true}});
  const unsent = getUnsentStreaks(goals, records).join();
  useEffect(() => {
    if (!unsent) return;
    const send = () =>
      unsent.split(',').forEach(streakId => void markStreak({variables: {streakId}}).catch(console.warn));
    send();
    return onRetryTriggered(send);
  }, [unsent, markStreak]);

  return {
    celebrations: getCelebrations(goals, records, useNow(), dateLocale),
    isAskedAgain,
    markGoalAsCelebrated: (type: TrackingGoalType) => {
      records.updateLastCelebrationDate(type);
      lookAgain();
    },
    markStreakAsCelebrated: ({id, length}: Streak) => {
      records.setCelebratedLength(id, length ?? 0);
      lookAgain();
    },
  };
}
