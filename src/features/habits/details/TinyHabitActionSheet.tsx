/*
 * Offers to toggle a habit's completion, edit it or delete it. The parent owns the open state and
 * carries out toggling and deletion through callbacks, while editing is handled here by navigating
 * with the whole habit as a param.
 */
import {useNavigation} from '@react-navigation/native';

import {useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/ui';

import type {TinyHabit} from '../habitQueries';

interface TinyHabitActionSheetProps {
  open: boolean;
  onClose: () => void;
  tinyHabit: TinyHabit;
  isTinyHabitCompleted: boolean;
  /**
   * Serves both directions. `isTinyHabitCompleted` only picks the label, so the parent decides
   * which change to make.
   */
  onToggleHabitCompletion: () => void;
  onDelete: () => void;
}

export function TinyHabitActionSheet({
  open,
  onClose,
  tinyHabit,
  isTinyHabitCompleted,
  onToggleHabitCompletion,
  onDelete,
}: TinyHabitActionSheetProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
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
      <ActionSheet.Item label={t('common.delete')} destructive onPress={onDelete} />
    </ActionSheet>
  );
}
