/*
 * Shows a running rest as a bar with the remaining time and a skip button. The start time comes
 * from the caller, and the time since then counts as elapsed, so a bar that is mounted late joins
 * the rest where it stands. The digits and the moving background share one timer. A rest with
 * another start or duration gets a new key, and with it a new timer.
 */
import {transparentize} from 'color2k';
import {useEffect, useState} from 'react';
import Animated from 'react-native-reanimated';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {formatDuration} from '@/shared/formatting';
import {useTimer, useTimerBar} from '@/shared/timers';
import {XStack} from '@/ui';
import {LegacyText, useCoachTheme} from '@/ui/legacy';
import {getScaledLineCount, getTextScale} from '@/ui/text/textScale';

interface RestCounterProps {
  startTime: Date;
  durationSec: number;
  /** Called when the rest is over or skipped. The caller removes the bar. */
  onComplete: () => void;
}

/** The key restarts the timer for a new rest. */
export const RestCounter = (props: RestCounterProps) => (
  <Rest key={`${props.startTime.getTime()} ${props.durationSec}`} {...props} />
);

function Rest({startTime, durationSec, onComplete}: RestCounterProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  const {primaryHighlight} = useCoachTheme().colors;
  // Computed once per mount, because the timer advances from this offset by itself. A rest of 90
  // seconds that started 30 seconds ago begins at 30,000 ms and shows 01:00. A start in the future
  // counts as 0, so the bar can't show more than the full rest.
  const [initialElapsedTimeMs] = useState(() => Math.max(0, Date.now() - startTime.getTime()));
  const timer = useTimer({durationInSeconds: durationSec, initialElapsedTimeMs, onComplete});
  const barStyle = useTimerBar(timer, durationSec);
  // Taken out so that the effect depends on this function alone and not on the whole timer object.
  const {start} = timer;
  useEffect(start, [start]);

  // Doesn't stop the timer but relies on the caller to unmount the bar. If the bar stayed, the
  // timer would run on and call `onComplete` again at its end.
  const skip = () => {
    onComplete();
    trackEvent({feature: 'WorkoutTracker', action: 'RestTimerSkipped', pageOrScreen: 'WorkoutTrackerScreen'});
  };
  return (
    <XStack
      mih={48}
      ai="center"
      br="$8"
      bg="$surfacePrimary"
      boxShadow="0px 2px 6px rgba(0, 0, 0, 0.12)"
      overflow="hidden"
    >
      <Animated.View
        style={[
          {position: 'absolute', left: 0, height: '100%', backgroundColor: transparentize(primaryHighlight, 0.875)},
          barStyle,
        ]}
      />
      <LegacyText f={1} pl="$16" fontWeight="$medium" numberOfLines={getScaledLineCount(1)}>
        {t('activity.rest_for')}
      </LegacyText>
      <LegacyText
        fontSize={21}
        lineHeight={28}
        fontWeight="$medium"
        fontVariant={['tabular-nums']}
        accessibilityRole="timer"
        maxFontSizeMultiplier={1.5}
      >
        {formatDuration(timer.remainingTimeSeconds * 1000)}
      </LegacyText>
      {/* As wide as the label, so that the time is centred. With enlarged text, the label needs the space. */}
      <XStack alignSelf="stretch" jc="flex-end" {...(getTextScale() > 1 ? {fs: 0} : {f: 1})}>
        <XStack
          px="$16"
          ai="center"
          accessibilityRole="button"
          aria-label={t('skip_button')}
          pressStyle={{opacity: 0.5}}
          onPress={skip}
        >
          <LegacyText variant="caption" color="text.secondaryText">
            {t('skip_button')}
          </LegacyText>
        </XStack>
      </XStack>
    </XStack>
  );
}
