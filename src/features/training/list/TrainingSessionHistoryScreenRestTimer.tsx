/*
 * Shows the current rest in a card at the bottom of the screen, with a countdown, a progress bar
 * and a button to skip it. The rest comes from an atom in the session's context: setting one
 * slides the card in, and clearing it slides the card out. The overlay covers the whole screen,
 * but lets touches through wherever there is no card.
 */
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {useAtomValue} from 'jotai';
import {StyleSheet} from 'react-native';
import Animated, {FadeInDown, FadeOutDown} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {useMobileTranslation} from '@/i18n';
import {formatDuration} from '@/shared/formatting';
import {useTimerBar} from '@/shared/timers';
import {Button, Card, ProgressBar, Text, XStack, YStack} from '@/ui';
import {useScreenBottomPadding} from '@/ui/inputs/useScreenBottomPadding';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {useTrainingExerciseRestText} from '../model/exerciseTexts';
import {type RestTimer, useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useRestCountdown, useRestTimer} from '../timers/useRestTimer';

/** Displayed over the bottom of the list, which stays usable. */
export function TrainingSessionHistoryScreenRestTimer() {
  // Null while there is no rest. The animated view is then removed, which plays its exit
  // animation.
  const rest = useAtomValue(useTrainingSessionContext().restTimerAtom);
  return (
    rest && (
      <Animated.View
        entering={FadeInDown}
        exiting={FadeOutDown}
        pointerEvents="box-none"
        style={[StyleSheet.absoluteFill, styles.overlay]}
      >
        {/* `index` isn't unique: each series of rests starts at 1. */}
        <Rest key={rest.endsAt} rest={rest} />
      </Animated.View>
    )
  );
}

/**
 * Separate from the overlay so that its hooks always have a rest to work with. Its key is the end
 * time, so a new rest mounts it again with a fresh countdown.
 */
function Rest({rest}: {rest: RestTimer}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {bottom} = useSafeAreaInsets();
  // Added to the safe area's inset, so the card clears both.
  const {paddingBottom} = useScreenBottomPadding();
  // The gradient uses this one colour at both ends. An amount of 1 makes it fully clear at the
  // top, and 0.55 leaves an opaque colour at 45% at the bottom.
  const {black} = useColors();
  // Called for every rest, as hooks can't be conditional, but used just for a rest after a set.
  // Other rests get the text for a rest between exercises.
  const afterSetText = useTrainingExerciseRestText(rest.exerciseType);
  // Counts in seconds, while formatDuration takes milliseconds: 45 seconds are passed as 45000.
  const countdown = useRestCountdown(rest);
  // Needs the full duration as well as the countdown, because the bar shows a share of the whole
  // rest.
  const barStyle = useTimerBar(countdown, rest.durationInSeconds);
  // Setting null ends the rest early, which is what the skip button does.
  const setRest = useRestTimer();
  return (
    <YStack px="$16" pt="$64" pb={bottom + paddingBottom} pointerEvents="box-none">
      <LinearGradient
        colors={[transparentize(black, 1), transparentize(black, 0.55)]}
        pointerEvents="none"
        style={StyleSheet.absoluteFill}
      />
      <Card flexDirection="row" ai="center" gap="$16">
        <YStack f={1} gap="$8">
          <XStack jc="space-between" flexWrap="wrap" columnGap="$8">
            <Text variant="subtitle2" flexShrink={1}>
              {rest.isRestAfterFormat ? afterSetText : t('activity.rest_between_exercise')}
            </Text>
            <Text variant="subtitle2Bold" fontVariant={['tabular-nums']} accessibilityRole="timer">
              {formatDuration(countdown.remainingTimeSeconds * 1000)}
            </Text>
          </XStack>
          <ProgressBar style={barStyle} />
        </YStack>
        <Button size="sm" colorVariant="secondary" text={t('skip_button')} onPress={() => setRest(null)} />
      </Card>
    </YStack>
  );
}

/**
 * Pushes the card to the bottom of the overlay, which fills the screen.
 */
const styles = StyleSheet.create({overlay: {justifyContent: 'flex-end'}});
