/*
 * Connects the archiving of a habit to the shared delete flow, which gets the question, the
 * mutation, a check whether the habit is gone, and the cache update.
 */
import {useApolloClient} from '@apollo/client/react';

import {TinyHabitActionSheet_TinyHabitArchiveDocument} from '@/api/operations/habits/TinyHabitForm.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {getDayInterval} from '@/shared/periods';

import {TINY_HABITS_WIDGET_QUERY} from '../habitQueries';

/** Gives a function that asks first. A habit that is gone leaves every list, and its screen closes. */
export function useDeleteHabit(id: string) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {remove} = useDelete({
    module: 'TinyHabitActionSheet',
    question: {title: t('habits.delete_habit'), description: t('habits.delete_habit_confirm')},
    send: () => client.mutate({mutation: TinyHabitActionSheet_TinyHabitArchiveDocument, variables: {id}}),
    // Looks in today's list from the server, not from the cache, so that a deletion whose response
    // was lost still counts as done.
    isGone: async () => {
      const data = await queryUncached(client, TINY_HABITS_WIDGET_QUERY, getDayInterval(new Date()));
      return lacksId(data?.me?.profile?.tinyHabits, id);
    },
    deletedTitle: t('habits.habit_deleted'),
    // Apollo leaves evicted objects out of the lists that refer to them, so cached lists of other
    // days lose the habit too.
    onDeleted: () => client.cache.evict({id: client.cache.identify({__typename: 'TinyHabit', id})}),
    failureTitle: t('error.something_went_wrong'),
    changes: [TINY_HABITS_WIDGET_QUERY],
    closesWith: id,
  });
  return () => remove({id});
}
