import {useApolloClient} from '@apollo/client/react';
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useState} from 'react';

import {TinyHabitsCreateScreen_CreateHabitDocument} from '@/api/operations/habits/TinyHabitForm.generated';
import type {TinyHabitCreateInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';

import {TINY_HABITS_WIDGET_QUERY} from '../habitQueries';
import {getDayInterval} from '../widget/habitDays';

/** Creates the habit once, from now on. Then the wizard closes, or whoever has opened it goes on. */
export function useCreateHabit(onComplete?: () => void) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSave({
    module: 'TinyHabitsCreateScreen',
    failureTitle: t('unknown_error'),
    changes: [TINY_HABITS_WIDGET_QUERY],
  });
  const [openedAt] = useState(() => new Date());
  const [isCreated, setIsCreated] = useState(false);
  const navigation = useNavigation();
  // Another screen may lie over the wizard when the answer comes.
  useFocusEffect(
    useCallback(() => {
      if (isCreated && !onComplete) navigation.goBack();
    }, [isCreated, onComplete, navigation]),
  );

  const createHabit = async (habit: Omit<TinyHabitCreateInput, 'start'>) => {
    const now = new Date();
    const send = async () => {
      const {data} = await client.mutate({
        mutation: TinyHabitsCreateScreen_CreateHabitDocument,
        variables: {input: {...habit, start: now.toISOString()}},
      });
      if (!data?.tinyHabitCreate?.success) throw new Error('The server has not created the habit');
    };
    const hasArrived = async () => {
      const data = await askServer(client, TINY_HABITS_WIDGET_QUERY, getDayInterval(now));
      return Boolean(
        data?.me?.profile?.tinyHabits?.some(
          ({behaviour, trigger, start}) =>
            behaviour === habit.behaviour && trigger === habit.trigger && start && new Date(start) >= openedAt,
        ),
      );
    };
    const onSaved = () => {
      trackEvent({feature: 'Habits', action: 'HabitCreated', pageOrScreen: 'TinyHabitsCreateScreen'});
      setIsCreated(true);
      onComplete?.();
    };
    await save(send, {hasArrived, onSaved});
  };
  return {createHabit, isSaving: isSaving || isCreated};
}
