import {useApolloClient} from '@apollo/client/react';

import {
  TinyHabitsCreateScreen_CreateHabitDocument,
  TinyHabitsEditScreen_TinyHabitUpdateDocument,
} from '@/api/operations/habits/TinyHabitForm.generated';
import type {TinyHabitCreateInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useClosing, useSave} from '@/shared/form';
import {getDayInterval} from '@/shared/periods';

import {TINY_HABITS_WIDGET_QUERY} from '../habitQueries';

/** Creates the habit once, from now on. Then the wizard closes, or whoever has opened it goes on. */
export function useCreateHabit(onComplete?: () => void) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, isSaved, save} = useSave({
    module: 'TinyHabitsCreateScreen',
    failureTitle: t('unknown_error'),
    changes: [TINY_HABITS_WIDGET_QUERY],
    once: true,
  });
  useClosing(isSaved && !onComplete);

  const createHabit = (habit: Omit<TinyHabitCreateInput, 'start'>) => {
    const now = new Date();
    const send = () =>
      client.mutate({
        mutation: TinyHabitsCreateScreen_CreateHabitDocument,
        variables: {input: {...habit, start: now.toISOString()}},
      });
    return save(send, {
      creates: {
        query: TINY_HABITS_WIDGET_QUERY,
        variables: getDayInterval(now),
        items: data => data.me?.profile?.tinyHabits,
        sent: habit,
        isSame: ({behaviour, trigger}, sent) => behaviour === sent.behaviour && trigger === sent.trigger,
        correct: ({id}) =>
          client.mutate({
            mutation: TinyHabitsEditScreen_TinyHabitUpdateDocument,
            variables: {input: {habitId: id, behaviour: habit.behaviour, trigger: habit.trigger}},
          }),
      },
      onSaved: () => {
        trackEvent({feature: 'Habits', action: 'HabitCreated', pageOrScreen: 'TinyHabitsCreateScreen'});
        onComplete?.();
      },
    });
  };
  return {createHabit, isSaving, isSaved};
}
