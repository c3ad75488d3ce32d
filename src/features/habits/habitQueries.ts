export {
  TinyHabitItem_TinyHabitsFragmentDoc as TINY_HABIT_FRAGMENT,
  type TinyHabitItem_TinyHabitsFragment as TinyHabit,
  TinyHabitsWidget_HabitsDocument as TINY_HABITS_WIDGET_QUERY,
} from '@/api/operations/habits/TinyHabitsWidget.generated';
