/*
 * Presents a streak: a flame, its length, a text and the days of this week. If the latest logs
 * allow a freeze, a button swaps the whole step for an explanation. That choice is local state and
 * nothing here sets it back, so the explanation stays until the step is remounted.
 */
import {useState} from 'react';
import Animated, {FadeInUp} from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {FlameLottie, SnowflakeLottie} from '@/shared/celebration';
import {Button, Circle, Icon, Text, YStack} from '@/ui';

import {getCanFreeze} from './celebrations';
import {StreakWeekCalender} from './StreakWeekCalender';
import type {Streak} from './useStreakGoals';

interface StreakCelebrationStepProps {
  streakLength: number;
  text: string;
  /**
   * May be missing, and then both the calendar and the freeze button are left out.
   */
  logs: Streak['logs'];
}

/**
 * Shared by the title and the text, which thus come in together, 300 ms after they mount.
 */
const enterAfterFlame = FadeInUp.delay(300);

/** Streaks that can freeze have a button that explains it. */
export function StreakCelebrationStep({streakLength, text, logs}: StreakCelebrationStepProps) {
  const {t} = useMobileTranslation({keyPrefix: 'goals.streaks'});
  const [isFreezeInfoOpen, setIsFreezeInfoOpen] = useState(false);
  // Replaces the step instead of adding to it, so the flame and the calendar unmount.
  if (isFreezeInfoOpen) return <StreakFreeze />;
  return (
    <YStack ai="center" gap="$16">
      <FlameLottie />
      <Animated.View entering={enterAfterFlame}>
        <Text variant="title1" textAlign="center" accessibilityRole="header">
          {t('streak_length', {streakLength})}
        </Text>
      </Animated.View>
      <Animated.View entering={enterAfterFlame}>
        <Text textAlign="center">{text}</Text>
      </Animated.View>
      {logs && <StreakWeekCalender logs={logs} />}
      {logs && getCanFreeze(logs) && (
        <Button
          colorVariant="ghost"
          size="sm"
          startComponent={
            <Circle size={28} bg="$streakCircleFreezeColor">
              <Icon name="SnowflakeIcon" size="$20" color="$white" />
            </Circle>
          }
          onPress={() => setIsFreezeInfoOpen(true)}
          text={<Text color="$streakCircleFreezeColor">{t('streak_freeze_button')}</Text>}
        />
      )}
    </YStack>
  );
}

function StreakFreeze() {
  const {t} = useMobileTranslation({keyPrefix: 'goals.streaks'});
  return (
    <YStack ai="center" gap="$16">
      <SnowflakeLottie />
      <Text variant="title1" textAlign="center" accessibilityRole="header">
        {t('streak_freeze')}
      </Text>
      <Text textAlign="center">{t('streak_freeze_info')}</Text>
    </YStack>
  );
}
