/*
 * Opens a sheet when a habit's streak reaches a milestone that wasn't celebrated yet. The streaks
 * come from a query and the celebrated milestones from storage. Ended streaks are cleared before a
 * due habit is looked up, or a new streak would be taken for the old one. Closing the sheet
 * records the milestone, after which another due habit can follow.
 */
import {useQuery} from '@apollo/client/react';
import {useEffect, useState} from 'react';

import {TinyHabitsStreaksBottomSheet_TinyHabitsDocument} from '@/api/operations/habits/HabitStreaks.generated';
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {CelebrationSheet, useEncouragement} from '@/shared/celebration';
import {lazyComponent} from '@/shared/navigation';
import {Stack} from '@/ui';

import {addCelebrated, celebratedMilestones, clearEndedStreaks, findHabitToCelebrate} from './milestones';

const HabitStreakContent = lazyComponent(async () => (await import('./HabitStreakContent')).HabitStreakContent, {
  placeholder: <Stack height={288} />,
});

const buttonTexts = ['keep_it_going', 'keep_up_the_good_work', 'you_re_unstoppable', 'you_re_doing_great'] as const;

/** Celebrates 3, 7 and 14 consecutive days of a habit. Which ones were celebrated is stored only on the phone. */
export function TinyHabitsStreaksBottomSheet() {
  const {t} = useMobileTranslation();
  const habits = useHabitStreaks();
  // The function is passed, not called, so the storage is read only for the first render.
  const [stored, setCelebrated] = useState(celebratedMilestones.read);
  const celebrated = clearEndedStreaks(stored, habits);
  // React repeats the render at once with the new state. This ends because clearEndedStreaks
  // returns the same object when there is nothing left to clear.
  if (celebrated !== stored) setCelebrated(celebrated);
  useEffect(() => void celebratedMilestones.write(celebrated), [celebrated]);

  const habit = findHabitToCelebrate(celebrated, habits);
  // The same habit can be due at 3 and again at 7 days, and the number makes these two separate
  // celebrations.
  const key = habit && `${habit.id} ${habit.streakDaysCount}`;
  const buttonText = useEncouragement(key, buttonTexts);

  useEffect(() => {
    // Load the content before the sheet opens.
    if (key) void HabitStreakContent.preload();
  }, [key]);

  const markAsCelebrated = () => {
    if (habit) setCelebrated(addCelebrated(celebrated, habit));
  };
  return (
    <CelebrationSheet
      isDue={habit !== undefined}
      onDismiss={markAsCelebrated}
      buttonText={t(buttonText)}
      onPress={markAsCelebrated}
    >
      {habit && <HabitStreakContent key={key} days={habit.streakDaysCount ?? 0} />}
    </CelebrationSheet>
  );
}

/**
 * A shared array, so that renders without data get the same value.
 */
const noHabits: never[] = [];

/** Completing a habit updates the cached streaks. */
function useHabitStreaks() {
  const {hasWidget} = useProfileApp();
  const {data} = useQuery(TinyHabitsStreaksBottomSheet_TinyHabitsDocument, {
    fetchPolicy: 'cache-first',
    skip: !hasWidget(ProfileAppWidgetName.Habits),
  });
  return data?.me?.profile?.tinyHabits ?? noHabits;
}
