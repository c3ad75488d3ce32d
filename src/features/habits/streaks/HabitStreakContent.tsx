/*
 * Shows the flame, the length of the streak and a message that depends on it.
 */
import Animated, {FadeInUp} from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {FlameLottie} from '@/shared/celebration';
import {Text, YStack} from '@/ui';

/**
 * Both texts use this animation, so they appear together, 300 ms after they are mounted.
 */
const enterAfterFlame = FadeInUp.delay(300);

/**
 * Of the celebrated milestones, 3 and 7 have their own message, and 14 gets the general one.
 */
const getMessageKey = (days: number) => {
  if (days === 3) return 'wow_way_to_go';
  return days === 7 ? 'amazing_this_shows_proper_dedication' : 'congrats_on_this_amazing_streak';
};

export function HabitStreakContent({days}: {days: number}) {
  const {t} = useMobileTranslation({keyPrefix: 'habits'});
  return (
    <YStack ai="center" gap="$16" pb="$8">
      <FlameLottie />
      <Animated.View entering={enterAfterFlame}>
        <Text variant="title1" textAlign="center" accessibilityRole="header">
          {t('streaks.streak_count', {count: days})}
        </Text>
      </Animated.View>
      <Animated.View entering={enterAfterFlame}>
        <Text textAlign="center">{t(getMessageKey(days))}</Text>
      </Animated.View>
    </YStack>
  );
}
