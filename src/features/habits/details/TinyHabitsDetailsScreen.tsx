import {useFragment} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {useHeaderButton, useParams} from '@/shared/navigation';
import {getDayInterval, useForgetOvernight} from '@/shared/periods';
import {FooterButton, ScrollView, Text, YStack} from '@/ui';

import {TINY_HABIT_FRAGMENT} from '../habitQueries';
import {withoutTrailingCommas} from '../habitTexts';
import {findProgressOn} from '../widget/habitDays';
import {TinyHabitActionSheet} from './TinyHabitActionSheet';
import {TinyHabitInfoHeader} from './TinyHabitInfoHeader';
import {useDeleteHabit} from './useDeleteHabit';

/** A habit on one day, with which it closes. It shows what the cache holds, which the widget has asked for. */
export function TinyHabitsDetailsScreen() {
  const {t} = useMobileTranslation();
  const {tinyHabitId, selectedDate, onCreateTinyHabitProgress, onDeleteTinyHabitProgress} =
    useParams('TinyHabitsDetailsScreen');
  const {data: tinyHabit, complete} = useFragment({
    fragment: TINY_HABIT_FRAGMENT,
    from: {__typename: 'TinyHabit', id: tinyHabitId},
    variables: getDayInterval(selectedDate),
  });
  const [isMenuOpen, setIsMenuOpen] = useState(false);
  useHeaderButton('right', {icon: 'MoreIcon', label: 'more menu', onPress: () => setIsMenuOpen(true)});
  const [isSaving, setIsSaving] = useState(false);
  const askToDelete = useDeleteHabit(tinyHabitId);
  useForgetOvernight(useNavigation().goBack);
  if (!complete) return null; // it has just been deleted

  const behaviour = withoutTrailingCommas(tinyHabit.behaviour);
  const isCompleted = findProgressOn(selectedDate, tinyHabit.progress) !== undefined;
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
        onDelete={askToDelete}
      />
    </YStack>
  );
}

const Section = ({title, text}: {title: string; text: string | null}) => (
  <YStack gap="$8">
    <Text variant="title2" accessibilityRole="header">
      {title}
    </Text>
    <Text>{text}</Text>
  </YStack>
);
