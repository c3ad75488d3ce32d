/*
 * Hands `useSaveItem` what it needs to save a habit: one mutation to create it, one to update it,
 * and a query with a comparison that tells whether a habit on the server equals the one sent.
 * `onSaved` tracks the event before it calls `onComplete`.
 */
import {useApolloClient} from '@apollo/client/react';

import {
  TinyHabitsCreateScreen_CreateHabitDocument,
  TinyHabitsEditScreen_TinyHabitUpdateDocument,
} from '@/api/operations/habits/TinyHabitForm.generated';
import type {TinyHabitCreateInput} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useSaveItem} from '@/shared/form';
import {getDayInterval} from '@/shared/periods';

import {TINY_HABITS_WIDGET_QUERY} from '../habitQueries';

/** After saving, closes the form or calls `onComplete`. */
export function useCreateHabit(onComplete?: () => void) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const client = useApolloClient();
  const {trackEvent} = useAnalyticsTracker();
  const {isSaving, save} = useSaveItem({
    module: 'TinyHabitsCreateScreen',
    failureTitle: t('unknown_error'),
    // The start is the moment of sending, in UTC, so a repeated attempt carries a later one.
    create: (habit: Omit<TinyHabitCreateInput, 'start'>) =>
      client.mutate({
        mutation: TinyHabitsCreateScreen_CreateHabitDocument,
        variables: {input: {...habit, start: new Date().toISOString()}},
      }),
    // Only the two texts are sent, so the category and start of the existing habit aren't part of
    // the update.
    update: (habitId, {behaviour, trigger}) =>
      client.mutate({
        mutation: TinyHabitsEditScreen_TinyHabitUpdateDocument,
        variables: {input: {habitId, behaviour, trigger}},
      }),
    query: TINY_HABITS_WIDGET_QUERY,
    // A function, so the day is worked out when it is called, even if the form was opened before
    // midnight.
    variables: () => getDayInterval(new Date()),
    items: ({me}) => me?.profile?.tinyHabits,
    // The category isn't compared: two habits with equal texts count as the same.
    isSame: ({behaviour, trigger}, sent) => behaviour === sent.behaviour && trigger === sent.trigger,
    onSaved: () => {
      trackEvent({feature: 'Habits', action: 'HabitCreated', pageOrScreen: 'TinyHabitsCreateScreen'});
      onComplete?.();
    },
    // `onComplete` navigates itself.
    close: onComplete && (() => undefined),
  });
  return {createHabit: save, isSaving};
}
