/*
 * Covers the screen with a notice, made up of an optional title and subtitle. The notice arrives
 * ready-made as a prop; useNoticeTexts only maps it to texts, some of which depend on the role or
 * the scheduled time. Clients get the stage picture under the dark layer, while for the coach that
 * layer is translucent over whatever lies behind it, such as the coach's own video.
 */
import {StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {LottiePlayer} from '@/platform/lottiePlayer';
import {useFormatDate} from '@/shared/formatting';
import {Image, Stack, Text, YStack} from '@/ui';

import waitingDots from '../../../../assets/animations/waitingDots.json';
import stage from '../../../../assets/images/liveSessions/stage.jpg';
import type {Notice} from './sessionState';

interface InactiveProps {
  isClient: boolean;
  notice: Notice;
  scheduledAt: string | null;
}

/** Explains why there is no video. */
export function LiveSessionScreenInactive({isClient, notice, scheduledAt}: InactiveProps) {
  const {title, subtitle} = useNoticeTexts(notice, isClient, scheduledAt);
  // These two pass without the user doing anything. For "joining", the dots are all there is, as
  // it has no texts.
  const isWaiting = notice === 'startingSoon' || notice === 'joining';
  return (
    <View style={styles.untouchable}>
      {isClient && <Image source={stage} contentFit="cover" style={StyleSheet.absoluteFill} />}
      <Stack bg="$surfaceInvert" opacity={0.6} style={StyleSheet.absoluteFill} />
      <YStack f={1} ai="center" jc="center" gap="$8" px="$32" accessibilityLiveRegion="polite">
        {isWaiting && <LottiePlayer source={waitingDots} autoPlay isLooping style={styles.dots} />}
        {title && (
          <Text variant="headline" color="$white" ta="center" accessibilityRole="header">
            {title}
          </Text>
        )}
        {subtitle && (
          <Text color="$white" ta="center">
            {subtitle}
          </Text>
        )}
      </YStack>
    </View>
  );
}

function useNoticeTexts(notice: Notice, isClient: boolean, scheduledAt: string | null) {
  const {t} = useMobileTranslation({keyPrefix: 'live_session'});
  // Has no key prefix, because the texts for "noCamera" and "failed" are outside "live_session".
  const {t: tOther} = useMobileTranslation();
  const {formatDate} = useFormatDate();
  // Has no default case on purpose of type checking: under strict null checks, a new notice
  // without a case makes the result possibly undefined, and the destructuring in the component
  // stops compiling.
  switch (notice) {
    case 'ended':
      // For the coach the subtitle is false, which the component skips like a missing one.
      return {title: t('ended.title'), subtitle: isClient && t('ended.description')};
    case 'startingSoon':
      return {title: t('starting_soon.title'), subtitle: t('starting_soon.description')};
    case 'scheduled': {
      // A session may have no scheduled time; the title then gets an empty text in place of the
      // time.
      const formattedDate = scheduledAt ? formatDate(scheduledAt, {format: 'time'}) : '';
      return {title: t('scheduled.title', {formattedDate}), subtitle: t('scheduled.description')};
    }
    case 'disconnected':
      return {title: t('disconnected')};
    case 'cameraOff':
      return {title: t(isClient ? 'coach_camera_off' : 'your_camera_off')};
    case 'noVideo':
      return {title: t('no_video')};
    case 'noPermission':
      return {title: t('enable_permissions_dialog.title'), subtitle: t('enable_permissions_dialog.description')};
    case 'noCamera':
      return {title: tOther('food_diary.barcode_scanner.no_camera')};
    case 'failed':
      return {title: tOther('error.something_went_wrong')};
    case 'joining':
      return {};
  }
}

/**
 * The notice fills the whole screen, so it must let touches pass to what lies behind it.
 */
const styles = StyleSheet.create({
  dots: {width: 50, height: 50},
  untouchable: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none'},
});
