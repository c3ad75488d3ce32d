/*
 * Lays out a full-screen timer with a header, a ring, buttons and a card about an exercise. A
 * single state value separates the two phases: while the initial remaining time is null, the
 * count-in is shown and the buttons are hidden. The end of the count-in sets the number, which
 * mounts the ring and the buttons. Nothing sets it back to null, so a caller who wants another
 * count-in has to remount the component with a new key.
 */
import {type ReactNode, useEffect, useState} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {useKeepAwake} from '@/platform/awake';
import {StatusBar} from '@/shared/screen';
import {useTimer} from '@/shared/timers';
import {Card, Stack, XStack, YStack} from '@/ui';
import {LegacyIconButton, LegacyText} from '@/ui/legacy';

import {CircularTimer, type CircularTimerProps, RING_SIZE} from './CircularTimer';

/**
 * In seconds. It's both the length of the count-in and what `start` subtracts from the elapsed
 * time, so the two can't drift apart.
 */
const START_COUNTDOWN = 3;

/**
 * The two omitted props are set here, from the count-in and from `clockLabel`. The other ring
 * props are passed on unchanged.
 */
interface ActivityScreenTimerProps extends Omit<CircularTimerProps, 'initialRemainingTime' | 'label'> {
  header?: string;
  bottomHeader: string;
  cardHeader: string;
  cardText: string;
  clockLabel: string;
  /** Shows a close button. */
  onClose?: () => void;
  children: ReactNode;
  /** Counts down three seconds before the timer starts. */
  showStartCountDown?: boolean;
}

export function ActivityScreenTimer({
  header,
  bottomHeader,
  cardHeader,
  cardText,
  clockLabel,
  onClose,
  children,
  showStartCountDown = true,
  ...ring
}: ActivityScreenTimerProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {top, bottom} = useSafeAreaInsets();
  useKeepAwake('ActivityScreenTimer');
  /** Less than `duration` if the countdown ended while the app was in the background. */
  const [initialRemainingTime, setInitialRemainingTime] = useState(showStartCountDown ? null : ring.duration);
  // If a count-in ends only after 13 seconds, 10 of them belong to the exercise, and a timer of 60
  // seconds starts at 50. The inner maximum keeps the result from exceeding the duration. It can
  // be negative after a long sleep, which the ring treats as time that is up.
  const start = (elapsedMs: number) =>
    setInitialRemainingTime(ring.duration - Math.max(0, elapsedMs / 1000 - START_COUNTDOWN));
  return (
    <YStack f={1} bg="$surfaceTertiary" px="$16" pt={top + 8} pb={bottom + 16}>
      <StatusBar style="dark" />
      <XStack ai="center" mih={44}>
        <Stack w={44} />
        <LegacyText variant="subtitle1" f={1} textAlign="center" numberOfLines={1} accessibilityRole="header">
          {header}
        </LegacyText>
        <Stack w={44}>{onClose && <LegacyIconButton icon="close" aria-label={t('close')} onPress={onClose} />}</Stack>
      </XStack>
      <YStack f={1} ai="center" jc="center" gap="$32">
        <YStack h={RING_SIZE} jc="center">
          {initialRemainingTime === null ? (
            <CountDown onEnd={start} />
          ) : (
            <CircularTimer {...ring} label={clockLabel} initialRemainingTime={initialRemainingTime} />
          )}
        </YStack>
        <XStack ai="center" jc="center" gap="$24" mih={80}>
          {initialRemainingTime !== null && children}
        </XStack>
      </YStack>
      <YStack gap="$8">
        <LegacyText variant="subtitle1">{bottomHeader}</LegacyText>
        <Card gap="$4">
          <LegacyText color="text.secondaryText">{cardHeader}</LegacyText>
          <LegacyText variant="subtitle1" numberOfLines={2}>
            {cardText}
          </LegacyText>
        </Card>
      </YStack>
    </YStack>
  );
}

/**
 * Hands the time that really elapsed to `onEnd`, which can be more than the three seconds. It's
 * unmounted as soon as the parent stores the result.
 */
function CountDown({onEnd}: {onEnd: (elapsedMs: number) => void}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {start, remainingTimeSeconds} = useTimer({durationInSeconds: START_COUNTDOWN, onComplete: onEnd});
  // `start` is the effect itself, so React would take a returned function as its cleanup.
  useEffect(start, [start]);
  return (
    <YStack ai="center" gap="$8">
      <LegacyText variant="h5">{t('starts_in')}</LegacyText>
      <LegacyText variant="h1" fontWeight="$bold" fontVariant={['tabular-nums']} accessibilityRole="timer">
        {formatLocaleNumber(remainingTimeSeconds)}
      </LegacyText>
    </YStack>
  );
}
