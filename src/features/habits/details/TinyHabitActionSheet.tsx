import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {TinyHabitActionSheet_TinyHabitArchiveDocument} from '@/api/operations/habits/TinyHabitForm.generated';
import {askServer} from '@/core/graphql/askServer';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {ActionSheet, Dialog, Toast} from '@/ui';

import {TINY_HABITS_WIDGET_QUERY, type TinyHabit} from '../habitQueries';
import {getDayInterval} from '../widget/habitDays';

interface TinyHabitActionSheetProps {
  open: boolean;
  onClose: () => void;
  tinyHabit: TinyHabit;
  isTinyHabitCompleted: boolean;
  onToggleHabitCompletion: () => void;
}

export function TinyHabitActionSheet({
  open,
  onClose,
  tinyHabit,
  isTinyHabitCompleted,
  onToggleHabitCompletion,
}: TinyHabitActionSheetProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const askToDelete = useDeleteHabit(tinyHabit);
  return (
    <ActionSheet open={open} onClose={onClose} description={t('habits.habit_actions')}>
      <ActionSheet.Item
        label={t(isTinyHabitCompleted ? 'common.mark_as_uncompleted' : 'common.mark_as_completed')}
        onPress={onToggleHabitCompletion}
      />
      <ActionSheet.Item
        label={t('common.edit')}
        onPress={() => navigation.navigate('TinyHabitsEditScreen', {tinyHabit})}
      />
      <ActionSheet.Item label={t('common.delete')} destructive onPress={askToDelete} />
    </ActionSheet>
  );
}

/** Asks first. A habit that is gone leaves every list, and its screen closes. */
function useDeleteHabit(tinyHabit: TinyHabit) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {save} = useSave({
    module: 'TinyHabitActionSheet',
    failureTitle: t('error.something_went_wrong'),
    changes: [TINY_HABITS_WIDGET_QUERY],
  });

  const isGone = async () => {
    const data = await askServer(client, TINY_HABITS_WIDGET_QUERY, getDayInterval(new Date()));
    return data?.me?.profile?.tinyHabits?.every(({id}) => id !== tinyHabit.id) ?? false;
  };
  const remove = () =>
    save(
      async () => {
        const {data} = await client.mutate({
          mutation: TinyHabitActionSheet_TinyHabitArchiveDocument,
          variables: {id: tinyHabit.id},
        });
        if (!data?.tinyHabitArchive?.success) throw new Error('The server kept the habit');
      },
      {
        hasArrived: isGone,
        onSaved: () => {
          // The client may have left while the answer was awaited.
          if (navigation.isFocused()) navigation.goBack();
          client.cache.evict({id: client.cache.identify({...tinyHabit})});
          Toast.show({status: 'success', title: t('habits.habit_deleted')});
        },
      },
    );
  return () =>
    Dialog.show({
      variant: 'destructive',
      title: t('habits.delete_habit'),
      description: t('habits.delete_habit_confirm'),
      submitLabel: t('common.delete'),
      onSubmit: () => void remove(),
      cancelLabel: t('common.cancel'),
    });
}
