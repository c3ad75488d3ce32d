/*
 * Shows at most one large button at the bottom of the session screen. useNextStep derives its
 * text, handler and flags from the live object, and null means no button.
 */
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Button, Stack} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import type {useLiveSession} from './useLiveSession';

/** The coach's start button, or a retry button for both. */
export function LiveSessionScreenBottomActions({live}: {live: ReturnType<typeof useLiveSession>}) {
  const bottom = useFooterButtonInset();
  const action = useNextStep(live);
  if (!action) return null;
  return (
    <Stack px="$16" pb={bottom}>
      <Button size="lg" colorVariant="positive" {...action} />
    </Stack>
  );
}

function useNextStep(live: ReturnType<typeof useLiveSession>) {
  const {isCoach, isOver, hasJoinFailed, broadcast} = live;
  const {camera, openCamera, isStarting, isCameraOn} = broadcast;
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const start = () => {
    trackEvent({feature: 'LiveSession', action: 'Started', pageOrScreen: 'LiveSessionScreen'});
    live.broadcasterControls.startLiveSession();
  };

  // The order matters: a failed join comes before the role check, so that clients can retry too.
  // After it, only the coach has something to do.
  if (isOver) return null;
  if (hasJoinFailed) return {text: t('live_session.join'), onPress: live.join};
  if (!isCoach) return null;
  // Don't start without a camera: clients would be notified of a session without video.
  if (camera === 'refused' || camera === 'missing') return {text: t('common.try_again'), onPress: openCamera};
  // With the camera on, the button waits until it is "working", so "opening" disables it. With the
  // camera switched off, there is nothing to wait for.
  return {
    text: t('live_session.start'),
    onPress: start,
    loading: isStarting,
    disabled: isCameraOn && camera !== 'working',
  };
}
