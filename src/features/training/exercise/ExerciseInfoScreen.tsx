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

/** What an exercise is about, and what coach and client have noted on it. */
export function ExerciseInfoScreen() {
  const {exercise, note} = useParams('ExerciseInfoScreen');
  const {id, name, equipment, instructions, clientPrivateNote} = exercise;
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {top, bottom} = useSafeAreaInsets();
  const areInstructionsShown = useInstructionsShown();

  return (
    <YStack f={1} bg="$surfacePrimary">
      <StatusBar style="dark" />
      <KeyboardAvoidingScrollView keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
        {/* A modal on iOS is a sheet that begins below the status bar. */}
        <YStack px={MEDIA_MARGINS / 2} pt={(IS_IOS ? 0 : top) + 24} pb={bottom + 32} gap="$24">
          <YStack gap="$24">
            {/* In line with the close button, and clear of it. */}
            <YStack mih={36} jc="center" px={40}>
              <Text variant="headline" ta="center" accessibilityRole="header">
                {name}
              </Text>
            </YStack>
            <ExerciseMedia {...getExerciseInfoMedia(exercise)} />
          </YStack>
          {Boolean(equipment?.length) && (
            <XStack flexWrap="wrap" gap="$8">
              {equipment!.map(thing => (
                <Chip key={thing} text={t(`exercise_equipment.${thing}`)} />
              ))}
            </XStack>
          )}
          {Boolean(note) && (
            <Section title={t('coach_note')}>
              <ExpandableText expandableText={note} height={65} />
            </Section>
          )}
          <ClientExerciseNoteInput exerciseId={id} clientPrivateNote={clientPrivateNote ?? ''} />
          {areInstructionsShown && Boolean(instructions) && (
            <Section title={t('instructions')}>
              <Text>{instructions}</Text>
            </Section>
          )}
        </YStack>
      </KeyboardAvoidingScrollView>
    </YStack>
  );
}

/** The coach's plan must have instructions, and the coach must want them shown. */
function useInstructionsShown() {
  const {exerciseInstructions} = useCoachFeatures();
  const {data} = useQuery(ExerciseInfoScreen_WorkoutInstructionsShownDocument, {fetchPolicy: 'cache-first'});
  return exerciseInstructions && data?.me?.profile?.coach?.settings?.workoutInstructionsShown === true;
}

const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <YStack gap="$8">
    <Text variant="title2" accessibilityRole="header">
      {title}
    </Text>
    {children}
  </YStack>
);
