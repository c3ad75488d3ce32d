import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';

import {TinyHabitActionSheet_TinyHabitArchiveDocument} from '@/api/operations/habits/TinyHabitForm.generated';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {ActionSheet, Dialog, Toast} from '@/ui';

import {TINY_HABITS_WIDGET_QUERY, type TinyHabit} from '../habitQueries';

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
  const {cache, mutate} = useApolloClient();
  const {save} = useSave({
    module: 'TinyHabitActionSheet',
    failureTitle: t('error.something_went_wrong'),
    // An answer may be lost while the habit is gone.
    changes: [TINY_HABITS_WIDGET_QUERY],
  });

  const remove = () =>
    save(
      async () => {
        const {data} = await mutate({
          mutation: TinyHabitActionSheet_TinyHabitArchiveDocument,
          variables: {id: tinyHabit.id},
        });
        if (!data?.tinyHabitArchive?.success) throw new Error('The server kept the habit');
      },
      {
        onSaved: () => {
          // The client may have left while the answer was awaited.
          if (navigation.isFocused()) navigation.goBack();
          cache.evict({id: cache.identify({...tinyHabit})});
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
