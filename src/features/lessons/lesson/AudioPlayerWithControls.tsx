/*
 * Draws an audio player with a slider, jump buttons, a speed button and a play button. The outer
 * component loads the sound and chooses between a disabled player, a retry button and the working
 * player. The working player combines the sound's status with the seek state and hands both to a
 * common base as plain values and callbacks. The base draws the loading and the loaded state with
 * one layout, and tells them apart by whether it got any controls.
 */
import {transparentize} from 'color2k';
import {useState} from 'react';

import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import type {LockScreenInfo} from '@/platform/sound.types';
import {formatDuration} from '@/shared/formatting';
import {usePlaybackManager} from '@/shared/playback';
import {type LoadedPlayer, useAudioPlayer, useSeek} from '@/shared/voice';
import {Icon, type IconName, SliderTrack, Stack, Text, useTheme, XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import type {StackProps} from '@/ui/layout/Stack';

const HOUR_MS = 3_600_000;

interface AudioPlayerWithControlsProps {
  source: {uri: string};
  /** For the controls on the lock screen. */
  about?: LockScreenInfo;
  height?: number;
}

/** Supports seeking and keeps playing while the phone is locked. */
export function AudioPlayerWithControls({source, about, height = 200}: AudioPlayerWithControlsProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const player = useAudioPlayer(source, about);
  // The same height and layout as the loaded player, so the page doesn't shift when the sound is
  // ready.
  if (player === 'Unloaded') return <AudioPlayerBase height={height} speedLabel="1x" />;
  if (player.tag === 'Loaded') return <LoadedAudioPlayer height={height} player={player} />;
  // Only the failed state is left here. The whole area becomes one button that tries to load the
  // sound again.
  return (
    <YStack
      height={height}
      px="$16"
      gap="$12"
      ai="center"
      jc="center"
      accessibilityRole="button"
      onPress={player.retry}
    >
      <Text color="$white" textAlign="center">
        {t('audio_loading_error')}
      </Text>
      <Text variant="subtitle1Bold" color="$white">
        {tCommon('try_again')}
      </Text>
    </YStack>
  );
}

/**
 * useSeek needs a loaded player, and hooks can't be called after the early returns above, so this
 * part is a component of its own.
 */
function LoadedAudioPlayer({height, player}: {height: number; player: LoadedPlayer}) {
  const {play, pause} = usePlaybackManager();
  const {displayedMillis, dragTo, seekTo} = useSeek(player);
  // The play button follows the sound's own status instead of a local flag. After a pause from
  // outside, such as from the lock screen, the next press therefore plays.
  const {sound, status, speedLabel, incrementSpeed} = player;
  return (
    <AudioPlayerBase
      height={height}
      speedLabel={speedLabel}
      positionMillis={displayedMillis}
      durationMillis={status.durationMillis}
      isPlaying={status.isPlaying}
      controls={{incrementSpeed, dragTo, seekTo, toggle: () => void (status.isPlaying ? pause() : play(sound))}}
    />
  );
}

interface AudioPlayerBaseProps {
  height: number;
  speedLabel: string;
  positionMillis?: number;
  /** Seeking is disabled until the duration is known. */
  durationMillis?: number;
  isPlaying?: boolean;
  /** Undefined while loading. */
  controls?: {
    toggle: () => void;
    incrementSpeed: () => void;
    /**
     * Called while the thumb is being moved. On release the slider calls seekTo, which also serves
     * the jump buttons.
     */
    dragTo: (millis: number) => void;
    seekTo: (millis: number) => void;
  };
}

function AudioPlayerBase({
  height,
  speedLabel,
  positionMillis = 0,
  durationMillis = 0,
  isPlaying = false,
  controls,
}: AudioPlayerBaseProps) {
  const {t} = useMobileTranslation();
  const {white, buttonDisabled} = useTheme().color;
  // Set by the first press of the play button and not reset by a pause, so the length badge
  // doesn't come back while this player is mounted.
  const [wasPlayed, setWasPlayed] = useState(false);
  const color = controls ? '$white' : '$buttonDisabled';
  // Play and speed depend on the controls instead, so they already work when the sound is loaded
  // but its duration is still unknown.
  const canSeek = durationMillis > 0;
  // Decided by the total length rather than the position, so the labels don't change their format
  // in the middle of playback.
  const withHours = durationMillis >= HOUR_MS;
  // Rounded down to whole seconds, so that the elapsed and the remaining time change at the same
  // moment. At 15,400 of 61,500 ms, elapsed is 15,000 and 46,500 remain.
  const elapsedMillis = Math.floor(positionMillis / 1000) * 1000;
  const elapsed = formatDuration(elapsedMillis, withHours);
  const handlePress = () => {
    setWasPlayed(true);
    controls?.toggle();
  };
  // Jumps by a signed number of seconds and stays between 0 and the duration. At 60,000 of 61,500
  // ms, a jump of 15 gives 75,000 and ends at 61,500. At 5,000 ms, a jump of -15 gives -10,000 and
  // ends at 0.
  const renderJump = (seconds: number, icon: IconName) => (
    <Control
      label={t('workouts.set_types_short.second_count', {count: seconds})}
      p="$8"
      disabled={!canSeek}
      onPress={() =>
        controls?.seekTo(Math.min(Math.max(Math.trunc(positionMillis + 1000 * seconds), 0), durationMillis))
      }
    >
      <Icon name={icon} size={40} color={canSeek ? '$white' : '$buttonDisabled'} />
    </Control>
  );
  return (
    <YStack width="100%" miw={110} height={height} p="$16" jc="center" gap="$8">
      <Control
        label={speedLabel}
        position="absolute"
        top={8}
        right={8}
        width={48}
        height={48}
        disabled={!controls}
        onPress={controls?.incrementSpeed}
      >
        <Text variant="subtitle1Bold" color={color} maxFontSizeMultiplier={1.3}>
          {speedLabel}
        </Text>
      </Control>
      <SliderTrack
        value={positionMillis}
        maximumValue={durationMillis}
        step={1}
        thumbSize={10}
        disabled={!canSeek}
        onChange={controls?.dragTo}
        onSlideEnd={controls?.seekTo}
        trackColor={transparentize(white.val, 0.5)}
        fillColor={(controls ? white : buttonDisabled).val}
        accessibilityLabel={`${elapsed} / ${formatDuration(durationMillis)}`}
      />
      <XStack jc="space-between">
        <Text variant="caption1" color={color}>
          {elapsed}
        </Text>
        <Text variant="caption1" color={color}>
          {`-${formatDuration(durationMillis - elapsedMillis, withHours)}`}
        </Text>
      </XStack>
      <XStack ai="center" jc="space-between">
        {renderJump(-15, 'Backward15Icon')}
        <Control
          label={t(isPlaying ? 'workouts.timer_action.pause' : 'activities.play')}
          width={66}
          height={66}
          borderRadius={33}
          backgroundColor="$white"
          opacity={controls ? 1 : 0.5}
          disabled={!controls}
          onPress={handlePress}
        >
          <Icon name={isPlaying ? 'PauseIcon' : 'PlayIcon'} size={32} />
        </Control>
        {renderJump(15, 'Forward15Icon')}
      </XStack>
      {!wasPlayed && <LengthBadge durationMillis={durationMillis} />}
    </YStack>
  );
}

/**
 * The caller's props are spread last, so they win over the centring and the accessibility props
 * set here.
 */
const Control = ({label, ...props}: StackProps & {label: string}) => (
  <Stack {...getAccessibilityProps('button', label)} ai="center" jc="center" {...props} />
);

/** Shown until playback starts. */
const LengthBadge = ({durationMillis}: {durationMillis: number}) => (
  <XStack
    position="absolute"
    right={12}
    bottom={12}
    px="$8"
    py="$4"
    gap="$4"
    ai="center"
    borderRadius={99}
    backgroundColor="$white"
    pointerEvents="none"
  >
    <Icon name="MicrophoneIcon" size={16} color="$textSecondary" />
    <Text variant="caption1" color="$textSecondary">
      {formatDuration(durationMillis)}
    </Text>
  </XStack>
);
