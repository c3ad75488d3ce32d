import {useQuery} from '@apollo/client/react';
import {useEffect, useState} from 'react';

import {TinyHabitsStreaksBottomSheet_TinyHabitsDocument} from '@/api/operations/habits/HabitStreaks.generated';
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {CelebrationSheet, useEncouragement} from '@/shared/celebration';
import {lazyComponent} from '@/shared/navigation';
import {Stack} from '@/ui';

import {clearEndedStreaks, congratulate, findHabitDue, storedCongratulations} from './milestones';

const HabitStreakContent = lazyComponent(async () => (await import('./HabitStreakContent')).HabitStreakContent, {
  placeholder: <Stack height={288} />,
});

const buttonTexts = ['keep_it_going', 'keep_up_the_good_work', 'you_re_unstoppable', 'you_re_doing_great'] as const;

/** Congratulates the client on 3, 7 and 14 days in a row of a habit. The phone alone remembers it. */
export function TinyHabitsStreaksBottomSheet() {
  const {t} = useMobileTranslation();
  const habits = useHabitStreaks();
  const [stored, setCongratulations] = useState(storedCongratulations.read);
  const congratulations = clearEndedStreaks(stored, habits);
  if (congratulations !== stored) setCongratulations(congratulations);
  useEffect(() => void storedCongratulations.write(congratulations), [congratulations]);

  const habit = findHabitDue(congratulations, habits);
  const key = habit && `${habit.id} ${habit.streakDaysCount}`;
  const buttonText = useEncouragement(key, buttonTexts);

  useEffect(() => {
    // So that it is there when the sheet opens.
    if (key) void HabitStreakContent.preload();
  }, [key]);

  const markAsCelebrated = () => {
    if (habit) setCongratulations(congratulate(congratulations, habit));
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

const noHabits: never[] = [];

/** The answer to each tick keeps them up to date. */
function useHabitStreaks() {
  const {hasWidget} = useProfileApp();
  const {data} = useQuery(TinyHabitsStreaksBottomSheet_TinyHabitsDocument, {
    fetchPolicy: 'cache-first',
    skip: !hasWidget(ProfileAppWidgetName.Habits),
  });
  return data?.me?.profile?.tinyHabits ?? noHabits;
}
