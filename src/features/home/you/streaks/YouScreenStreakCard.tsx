/*
 * Shows a streak as a card with a title, a subtitle and a row of numbered flames. The streak's
 * length is the only input for the row: `getFlames` turns it into days with a state, and the state
 * picks each flame's colour and size. Pressing the row only tracks an event.
 */
import {type ComponentProps, memo, type ReactNode} from 'react';
import {Path, Svg} from 'react-native-svg';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {Card, Stack, Text, useTheme, XStack} from '@/ui';
import {effortColorMap} from '@/ui/controls/effortColorMap';

import {type FlameState, getFlames} from './streakEntries';

interface YouScreenStreakCardProps {
  title: string;
  subtitle: ReactNode;
  length: number;
}

/** Shows one flame per day, with the current day highlighted. */
export function YouScreenStreakCard({title, subtitle, length}: YouScreenStreakCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'habits.streaks'});
  const {trackEvent} = useAnalyticsTracker();
  const track = () => trackEvent({feature: 'Streak', action: 'StreakCardPressed', pageOrScreen: 'YouScreen'});
  // The row is a single image for screen readers, labelled with the streak's length, so the flames
  // need no labels of their own. Aligning them at the bottom puts the larger current flame on the
  // same base as the others.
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

/**
 * `top` is the distance of the number from the flame's upper edge, so it has to be adjusted
 * together with `size`.
 */
const CURRENT = {size: 36, fontSize: 16, top: 14};
const OTHER = {size: 30, fontSize: 13, top: 10};

/**
 * Both props are primitives, so `memo` skips flames that stay the same. When a streak grows from 3
 * to 4 days, the row still starts at day 1 and only the flames 3 and 4 render again.
 */
const Flame = memo(function Flame({day, state}: {day: number; state: FlameState}) {
  const {borderSecondary} = useTheme().color;
  // Needs an entry for each `FlameState`. The flame takes a plain colour string, hence `.val` for
  // the theme's colour.
  const colors = {current: effortColorMap.hard, done: effortColorMap.moderate, ahead: borderSecondary.val};
  const {size, fontSize, top} = state === 'current' ? CURRENT : OTHER;
  // The length check below counts the characters of this formatted text, including a group
  // separator if the locale adds one. "999" keeps the font size of 16 on the current day, and a
  // day with four digits gets 12.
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
        // Four digits need a smaller font.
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

interface YouScreenStreakFlameProps extends Omit<ComponentProps<typeof Svg>, 'color'> {
  color: string;
  size?: number;
}

/**
 * Drawn in a box of 30 by 35, which the `viewBox` and the height's ratio below must match.
 */
const FLAME =
  'M15 35C6.7 35 0 28.9 0 21.2C0 16.5 1.9 12.6 4.9 9.3C5.3 12 6.5 13.9 8.7 14.9C9 8.9 12.2 3.4 18.4 0C18.1 4.7 20.3 7.9 23.7 11.3C27.3 14.9 30 17.4 30 21.6C30 29.2 23.3 35 15 35Z';

/**
 * The height follows from the width: 36 gives 42, and 30 gives 35.
 */
const YouScreenStreakFlame = ({color, size = 24, ...props}: YouScreenStreakFlameProps) => (
  <Svg width={size} height={(size * 35) / 30} viewBox="0 0 30 35" {...props}>
    <Path d={FLAME} fill={color} fillRule="evenodd" />
  </Svg>
);
