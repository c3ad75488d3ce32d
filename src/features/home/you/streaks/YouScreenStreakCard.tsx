import {memo, type ReactNode} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Card, Stack, Text, useTheme, XStack} from '@/ui';
import {effortColorMap} from '@/ui/controls/effortColors';

import {type FlameState, getFlames} from './streakEntries';
import {YouScreenStreakFlame} from './YouScreenStreakFlame';

interface YouScreenStreakCardProps {
  title: string;
  subtitle: ReactNode;
  /** In days. */
  length: number;
}

/** A streak: the days behind, the present one and the next ones. */
export function YouScreenStreakCard({title, subtitle, length}: YouScreenStreakCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'habits.streaks'});
  const {trackEvent} = useAnalyticsTracker();
  const track = () => trackEvent({feature: 'Streak', action: 'StreakCardPressed', pageOrScreen: 'YouScreen'});
  return (
    <Card gap="$16">
      <Stack gap="$4">
        <Text variant="headline" accessibilityRole="header">
          {title}
        </Text>
        {subtitle}
      </Stack>
      <XStack
        ai="flex-end"
        jc="space-between"
        role="img"
        aria-label={t('streak_count', {count: length})}
        tabIndex={-1}
        onPress={track}
      >
        {getFlames(length).map(({day, state}) => (
          <Flame key={day} day={day} state={state} />
        ))}
      </XStack>
    </Card>
  );
}

const CURRENT = {size: 36, fontSize: 16, top: 14};
const OTHER = {size: 30, fontSize: 13, top: 10};

const Flame = memo(function Flame({day, state}: {day: number; state: FlameState}) {
  const {borderSecondary} = useTheme().color;
  const colors = {current: effortColorMap.hard, done: effortColorMap.moderate, ahead: borderSecondary.val};
  const {size, fontSize, top} = state === 'current' ? CURRENT : OTHER;
  const number = formatLocaleNumber(day);
  return (
    <Stack width={size}>
      <YouScreenStreakFlame color={colors[state]} size={size} />
      <Text
        position="absolute"
        top={top}
        left={0}
        right={0}
        ta="center"
        color="$white"
        fontWeight="$bold"
        // After some years the number has four digits.
        fontSize={number.length > 3 ? fontSize - 4 : fontSize}
        lineHeight={20}
        numberOfLines={1}
        maxFontSizeMultiplier={1}
      >
        {number}
      </Text>
    </Stack>
  );
});
