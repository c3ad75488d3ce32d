/*
 * Shows one habit on one day and lets the user complete, edit or delete it. The habit is read from
 * the Apollo cache by id, and the functions that add or remove progress come in as params from the
 * screen's opener. The footer button and the menu share one `toggle`. Deleting evicts the habit
 * from the cache, which leaves the fragment incomplete and the screen empty.
 */
import {useApolloClient, useFragment} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {TinyHabitActionSheet_TinyHabitArchiveDocument} from '@/api/operations/habits/TinyHabitForm.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {getDayInterval, useResetOvernight} from '@/shared/periods';
import {FooterButton, ScrollView, Text, YStack} from '@/ui';

import {TINY_HABIT_FRAGMENT, TINY_HABITS_WIDGET_QUERY} from '../habitQueries';
import {withoutTrailingCommas} from '../habitTexts';
import {findProgressOn} from '../widget/habitDays';
import {TinyHabitActionSheet} from './TinyHabitActionSheet';
import {TinyHabitInfoHeader} from './TinyHabitInfoHeader';

/** Shows cached data, which the widget has already loaded. Closes at midnight, because it's about a single day. */
export function TinyHabitsDetailsScreen() {
  const {t} = useMobileTranslation();
  const {tinyHabitId, selectedDate, onCreateTinyHabitProgress, onDeleteTinyHabitProgress} =
    useParams('TinyHabitsDetailsScreen');
  // Apollo stores a field's result per set of arguments. The interval therefore has to match the
  // one the habit was loaded with, or fields that depend on it are missing and `complete` is
  // false.
  const {data: tinyHabit, complete} = useFragment({
    fragment: TINY_HABIT_FRAGMENT,
    from: {__typename: 'TinyHabit', id: tinyHabitId},
    variables: getDayInterval(selectedDate),
  });
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: () => setIsMenuOpen(true)});
  const [isSaving, setIsSaving] = useState(false);
  const confirmDelete = useDeleteHabit(tinyHabitId);
  useResetOvernight(useNavigation().goBack);
  // All hooks have to stay above this return, as React needs the same ones in every render.
  if (!complete) return null; // The habit was just deleted.

  const behaviour = withoutTrailingCommas(tinyHabit.behaviour);
  // Completion isn't a flag on the habit: it means that progress exists for the selected day.
  const isCompleted = findProgressOn(selectedDate, tinyHabit.progress) !== undefined;
  // The direction follows from `isCompleted` at the time of rendering. The footer button is
  // disabled once the habit is completed, so undoing it is left to the menu.
  const toggle = async () => {
    setIsSaving(true);
    await (isCompleted ? onDeleteTinyHabitProgress : onCreateTinyHabitProgress)(tinyHabit);
    setIsSaving(false);
  };
  return (
    <YStack f={1} bg="$surfacePrimary">
      <ScrollView>
        <YStack px="$16" pt="$16" pb={112}>
          <TinyHabitInfoHeader title={behaviour} tinyHabitCategory={tinyHabit.category} />
          <YStack gap="$24">
            <Section title={t('habits.behaviour')} text={behaviour} />
            <Section title={t('habits.trigger')} text={tinyHabit.trigger} />
          </YStack>
        </YStack>
      </ScrollView>
      <FooterButton
        text={t(isCompleted ? 'common.completed' : 'common.mark_as_completed')}
        disabled={isCompleted}
        loading={isSaving}
        onPress={() => void toggle()}
      />
      <TinyHabitActionSheet
        open={isMenuOpen}
        onClose={() => setIsMenuOpen(false)}
        tinyHabit={tinyHabit}
        isTinyHabitCompleted={isCompleted}
        onToggleHabitCompletion={() => void toggle()}
        onDelete={confirmDelete}
      />
    </YStack>
  );
}

/**
 * A null text leaves the heading with nothing below it.
 */
const Section = ({title, text}: {title: string; text: string | null}) => (
  <YStack gap="$8">
    <Text variant="title2" accessibilityRole="header">
      {title}
    </Text>
    <Text>{text}</Text>
  </YStack>
);

/** Returns a function that confirms, then deletes the habit and closes its screen. */
function useDeleteHabit(id: string) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {remove} = useDelete({
    module: 'TinyHabitActionSheet',
    confirmation: {title: t('habits.delete_habit'), description: t('habits.delete_habit_confirm')},
    send: () => client.mutate({mutation: TinyHabitActionSheet_TinyHabitArchiveDocument, variables: {id}}),
    // Asks the server and bypasses the cache, which would still list the habit at this point.
    isDeleted: async () => {
      const data = await queryUncached(client, TINY_HABITS_WIDGET_QUERY, getDayInterval(new Date()));
      return lacksId(data?.me?.profile?.tinyHabits, id);
    },
    deletedTitle: t('habits.habit_deleted'),
    // Removes the habit's normalized entry, so that every cached list referring to it is affected
    // at once. Apollo leaves out list items whose entry is gone when it reads them.
    onDeleted: () => client.cache.evict({id: client.cache.identify({__typename: 'TinyHabit', id})}),
    failureTitle: t('error.something_went_wrong'),
    changes: [TINY_HABITS_WIDGET_QUERY],
    screenItemId: id,
  });
  return () => remove({id});
}
