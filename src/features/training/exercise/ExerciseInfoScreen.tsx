/*
 * Shows the details of one exercise from the route params: media, equipment, the coach's note, the
 * client's own note and the instructions. Sections without content are left out, except for the
 * client's note, which can be written here. Instructions also depend on a query and on the coach's
 * features, so they may appear after the rest of the screen.
 */
import {useQuery} from '@apollo/client/react';
import type {ReactNode} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ExerciseInfoScreen_WorkoutInstructionsShownDocument} from '@/api/operations/training/Exercise.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {IS_IOS} from '@/platform/target';
import {useParams} from '@/shared/navigation';
import {KeyboardAvoidingScrollView, StatusBar} from '@/shared/screen';
import {ExpandableText} from '@/shared/text';
import {ClientExerciseNoteInput, getExerciseInfoMedia} from '@/shared/workouts/exercise';
import {Chip, Text, XStack, YStack} from '@/ui';

import {ExerciseMedia, MEDIA_MARGINS} from './ExerciseMedia';

export function ExerciseInfoScreen() {
  const {exercise, note} = useParams('ExerciseInfoScreen');
  const {id, name, equipment, instructions, clientPrivateNote} = exercise;
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {top, bottom} = useSafeAreaInsets();
  const hasInstructions = useInstructionsEnabled();

  // The horizontal padding is half of MEDIA_MARGINS on each side, which adds up to the full value.
  // At the top, an inset of 30 gives 54 on Android, while iOS uses just 24. Taps that a child
  // handles get through while the keyboard is open, so a button doesn't need a second press. The
  // Boolean checks keep a length of 0 or an empty note from being rendered as bare values.
  return (
    <YStack f={1} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        {/* On iOS, a modal starts below the status bar. */}
        <YStack px={MEDIA_MARGINS / 2} pt={(IS_IOS ? 0 : top) + 24} pb={bottom + 32} gap="$24">
          <YStack gap="$24">
            {/* Aligned with the close button, without overlapping it. */}
            <YStack mih={36} jc="center" px={40}>
              <Text variant="headline" ta="center" accessibilityRole="header">
                {name}
              </Text>
            </YStack>
            <ExerciseMedia {...getExerciseInfoMedia(exercise)} />
          </YStack>
          {Boolean(equipment?.length) && (
            <XStack flexWrap="wrap" gap="$8">
              {equipment!.map(item => (
                <Chip key={item} text={t(`exercise_equipment.${item}`)} />
              ))}
            </XStack>
          )}
          {Boolean(note) && (
            <Section title={t('coach_note')}>
              <ExpandableText expandableText={note} height={65} />
            </Section>
          )}
          <ClientExerciseNoteInput exerciseId={id} clientPrivateNote={clientPrivateNote ?? ''} />
          {hasInstructions && Boolean(instructions) && (
            <Section title={t('instructions')}>
              <Text>{instructions}</Text>
            </Section>
          )}
        </YStack>
      </KeyboardAvoidingScrollView>
    </YStack>
  );
}

/** Depends on both the coach's subscription and their settings. */
function useInstructionsEnabled() {
  // Both sources have to agree. The query prefers the cache, so reopening the screen usually needs
  // no request.
  const {exerciseInstructions} = useCoachFeatures();
  const {data} = useQuery(ExerciseInfoScreen_WorkoutInstructionsShownDocument, {fetchPolicy: 'cache-first'});
  // The strict comparison treats a loading query, a failed one and a missing coach alike: the
  // instructions stay hidden until the setting is known to be true.
  return exerciseInstructions && data?.me?.profile?.coach?.settings?.workoutInstructionsShown === true;
}

/**
 * The header role lets screen reader users jump between the titled parts of the screen.
 */
const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <YStack gap="$8">
    <Text variant="title2" accessibilityRole="header">
      {title}
    </Text>
    {children}
  </YStack>
);
