/*
 * Shows the client's private note for one exercise in a card that slides in and stays above the
 * keyboard. The card closes itself by hiding the backdrop it was opened with.
 */
import {useWindowDimensions} from 'react-native';
import Animated, {FadeInDown, useAnimatedStyle} from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {ClientExerciseNoteInput} from '@/shared/workouts/exercise';
import {Button, Card, Text} from '@/ui';
import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

interface NoteCardProps {
  exerciseId: string;
  clientPrivateNote: string;
}

/** Open it with `AnimatedBackdrop`. */
export function NoteCard({exerciseId, clientPrivateNote}: NoteCardProps) {
  const {t} = useMobileTranslation();
  const {width} = useWindowDimensions();
  const {height} = useKeyboardAnimationFix();
  // The height goes negative as the keyboard rises: at -300 the card sits 316 above the bottom,
  // which leaves a gap of 16. At 0 the minimum of 64 applies.
  const aboveKeyboard = useAnimatedStyle(() => ({bottom: Math.max(64, 16 - height.get())}));
  return (
    <Animated.View entering={FadeInDown} style={[{position: 'absolute', width: width - 48}, aboveKeyboard]}>
      <Card gap="$24">
        <Text variant="title2" accessibilityRole="header">
          {t('workouts.your_note')}
        </Text>
        <ClientExerciseNoteInput exerciseId={exerciseId} clientPrivateNote={clientPrivateNote} showLabel={false} />
        <Button text={t('common.close')} onPress={AnimatedBackdrop.hide} />
      </Card>
    </Animated.View>
  );
}
