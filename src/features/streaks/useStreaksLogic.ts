import {useMutation} from '@apollo/client/react';
import {useCallback, useEffect, useMemo, useRef, useState} from 'react';

import {UseStreakLogic_MarkStreakAsCelebratedDocument} from '@/api/operations/goals/Streaks.generated';
import type {TrackingGoalType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {useDateLocale} from '@/i18n';

import {createCelebrationRecords} from './celebrationRecords';
import {type Celebration, getCelebrations, getUnsentStreaks} from './celebrations';
import {type Streak, type StreakGoal, useStreakGoals} from './useStreakGoals';

const noGoals: StreakGoal[] = [];

/** What is to be celebrated, and the ways to say that it was. What was marked once is over, with or without reception. */
export function useStreaksLogic() {
  const {profileId} = useProfile();
  const {dateLocale} = useDateLocale();
  const {goals = noGoals, isAskedAgain} = useStreakGoals();
  const records = useMemo(() => createCelebrationRecords(profileId), [profileId]);
  const [celebrations, setCelebrations] = useState<Celebration[]>([]);

  const [markStreak] = useMutation(UseStreakLogic_MarkStreakAsCelebratedDocument, {context: {isRepeatable: true}});
  const sending = useRef(new Set<string>());
  const sendMark = useCallback(
    async (streakId: string) => {
      if (sending.current.has(streakId)) return;
      sending.current.add(streakId);
      try {
        await markStreak({variables: {streakId}});
      } catch (error) {
        console.warn(error); // it is sent again with the next change, or when the app comes back
      } finally {
        sending.current.delete(streakId);
      }
    },
    [markStreak],
  );

  const rebuild = useCallback(() => {
    // oxlint-disable-next-line react/set-state-in-effect -- the clock and the phone's records are no state of React's
    setCelebrations(getCelebrations(goals, records, new Date(), dateLocale));
    for (const streakId of getUnsentStreaks(goals, records)) void sendMark(streakId);
  }, [goals, records, dateLocale, sendMark]);
  useEffect(rebuild, [rebuild]);
  useAppStateEffect({onForeground: rebuild});

  return {
    celebrations,
    isAskedAgain,
    markGoalAsCelebrated: (type: TrackingGoalType) => {
      records.updateLastCelebrationDate(type);
      rebuild();
    },
    markStreakAsCelebrated: ({id, length}: Streak) => {
      records.setCelebratedLength(id, length ?? 0);
      rebuild();
    },
  };
}
