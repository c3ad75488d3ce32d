/*
 * Draws the bar above the video, with the close button, timer and viewer count on one side and the
 * coach's microphone and camera controls on the other. What is visible follows from the live
 * object, and presses go back through its broadcasterControls or through onLeave. Closing takes
 * one of two paths: a coach who is live or just starting gets a dialog first, anyone else leaves
 * at once. The viewer count is the one thing queried here.
 */
import {useQuery} from '@apollo/client/react';
import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {StyleSheet} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {FetchLiveSessionMemberCountDocument} from '@/api/operations/live/LiveSession.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {insets, TopShade} from '@/shared/media';
import {Dialog, Icon, type IconName, Stack, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {LiveSessionScreenMembers} from './LiveSessionScreenMembers';
import {LiveSessionScreenTimer} from './LiveSessionScreenTimer';
import type {useLiveSession} from './useLiveSession';

type Live = ReturnType<typeof useLiveSession>;

interface TopActionsProps {
  live: Live;
  onLeave: () => void;
}

/**
 * The viewer count can therefore be about ten seconds old.
 */
const MEMBERS_INTERVAL_MS = 10_000;

/**
 * The exported height is 8 + 40 = 48. It leaves out the safe area, which the bar adds to its own
 * padding.
 */
const CONTROL = 40;
const GAP = 8;
/** Toasts are displayed below the buttons, so that the coach can always reach the microphone and camera. */
export const TOP_ACTIONS_HEIGHT = GAP + CONTROL;

/**
 * The promise is dropped deliberately, as no press should wait for the vibration.
 */
const vibrate = (kind: 'Success' | 'Warning') => void notificationAsync(NotificationFeedbackType[kind]);

export function LiveSessionScreenTopActions({live, onLeave}: TopActionsProps) {
  const {isCoach, state, isOver, isJoined, startAt, broadcast} = live;
  const {top} = useSafeAreaInsets();
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const track = (action: string) => trackEvent({feature: 'LiveSession', action, pageOrScreen: 'LiveSessionScreen'});
  // The cancel button has two meanings. If the coach can leave without ending, it reads "go back"
  // and closes the screen without calling endLiveSession. Otherwise it just dismisses the dialog.
  const confirmEnd = () =>
    Dialog.show({
      title: t('live_session.end_dialog.title'),
      description: t('live_session.end_dialog.description'),
      variant: 'destructive',
      submitLabel: t('live_session.end_dialog.submit'),
      // Doesn't call onLeave: the session screen's guard also lifts when broadcast.hasEnded
      // becomes true.
      onSubmit: () => {
        track('Ended');
        live.broadcasterControls.endLiveSession();
      },
      cancelLabel: t(broadcast.canLeaveWithoutEnding ? 'common.go_back' : 'common.cancel'),
      onCancel: broadcast.canLeaveWithoutEnding ? onLeave : undefined,
    });

  const close = () => {
    vibrate('Warning');
    // A start in progress counts as live, although the state is still "notStarted". A coach who
    // hasn't pressed start, or whose session is over, leaves without a dialog.
    if (isCoach && !isOver && (state === 'started' || broadcast.isStarting)) return confirmEnd();
    if (!isCoach) track('Left');
    onLeave();
  };
  // Clients see the timer as soon as the session runs, the coach only after joining the channel.
  const isRunning = state === 'started' && !isOver;
  return (
    <XStack style={[styles.bar, {paddingTop: top + GAP}]} ai="flex-start" jc="space-between" pointerEvents="box-none">
      <TopShade />
      {/* On small phones, the number of viewers wraps to a second line. */}
      <XStack ai="center" fs={1} flexWrap="wrap" columnGap="$12" rowGap="$4" pointerEvents="box-none">
        <CloseButton isBusy={broadcast.isEnding} onPress={close} />
        {isRunning && (isJoined || !isCoach) && (
          <LiveSessionScreenTimer liveSessionStartedAt={startAt} isCoach={isCoach} />
        )}
        {isRunning && isJoined && isCoach && <Viewers liveSessionId={live.id} />}
      </XStack>
      {isCoach && !isOver && <BroadcasterControls live={live} />}
    </XStack>
  );
}

/**
 * A component of its own, so that polling lasts only while it is mounted, which is while the coach
 * is on air, and each new count re-renders just this part. Displays 0 until the first response.
 */
function Viewers({liveSessionId}: {liveSessionId: string}) {
  const {data} = useQuery(FetchLiveSessionMemberCountDocument, {
    variables: {liveSessionId},
    pollInterval: MEMBERS_INTERVAL_MS,
  });
  return <LiveSessionScreenMembers members={data?.liveSession?.memberCount ?? 0} />;
}

/**
 * Also available before the start, so the coach can set up sound and picture in advance. The icons
 * mirror the broadcast state; nothing is stored here.
 */
function BroadcasterControls({live: {broadcast, broadcasterControls}}: {live: Live}) {
  const {t} = useMobileTranslation();
  const {isMuted, isCameraOn} = broadcast;
  const {toggleAudio, toggleCamera, switchCamera} = broadcasterControls;
  return (
    <XStack gap="$8">
      <Control
        icon={isMuted ? 'MicrophoneOffIcon' : 'MicrophoneIcon'}
        label={t('live_session.microphone')}
        isOn={!isMuted}
        onPress={toggleAudio}
      />
      <Control
        icon={isCameraOn ? 'CameraIcon' : 'CameraOffIcon'}
        label={t('live_session.camera')}
        isOn={isCameraOn}
        onPress={toggleCamera}
      />
      <Control icon="RotateIcon" label={t('common.switch_camera')} onPress={switchCamera} />
    </XStack>
  );
}

interface ControlProps {
  icon: IconName;
  label: string;
  /** Only for toggles. Highlighted while off. */
  isOn?: boolean;
  onPress: () => void;
}

function Control({icon, label, isOn, onPress}: ControlProps) {
  const press = () => {
    vibrate('Success');
    onPress();
  };
  // Undefined and false differ here: the rotate control passes no isOn and must stay a plain
  // button without highlight. Shortening the check to !isOn would highlight it like a muted
  // microphone.
  return (
    <Stack
      {...getAccessibilityProps(isOn === undefined ? 'button' : 'switch', label)}
      aria-checked={isOn}
      style={styles.control}
      bg={isOn === false ? '$badgePrimary' : 'transparent'}
      hitSlop={insets(4)}
      onPress={press}
    >
      <Icon name={icon} size={24} color="$white" />
    </Stack>
  );
}

interface CloseButtonProps {
  isBusy?: boolean;
  onPress: () => void;
}

/**
 * Shared with the loading screen, which never sets isBusy. While the session is ending, the button
 * is dimmed and disabled, so a second press can't open the dialog again.
 */
export function CloseButton({isBusy = false, onPress}: CloseButtonProps) {
  const {t} = useMobileTranslation();
  return (
    <Stack
      {...getAccessibilityProps('button', t('common.close'))}
      aria-busy={isBusy}
      style={styles.control}
      opacity={isBusy ? 0.5 : 1}
      hitSlop={insets(8)}
      disabled={isBusy}
      onPress={onPress}
    >
      <Icon name="CloseLargeIcon" size={24} color="$white" />
    </Stack>
  );
}

/**
 * The radius equals the full size, which makes each control a circle. The bar's top padding is set
 * inline because it depends on the device.
 */
const styles = StyleSheet.create({
  bar: {position: 'absolute', top: 0, left: 0, right: 0, paddingHorizontal: 8},
  control: {width: CONTROL, height: CONTROL, borderRadius: CONTROL, alignItems: 'center', justifyContent: 'center'},
});
