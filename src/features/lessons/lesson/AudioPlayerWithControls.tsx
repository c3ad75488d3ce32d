import {transparentize} from 'color2k';
import {useState} from 'react';

import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import type {LockScreenInfo} from '@/platform/sound.types';
import {formatDuration} from '@/shared/formatting';
import {usePlaybackManager} from '@/shared/playback';
import {type LoadedPlayer, useAudioPlayer, useSeek} from '@/shared/voice';
import {Icon, type IconName, SliderTrack, Stack, Text, useTheme, XStack, YStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

const JUMP_MS = 15_000;
const HOUR_MS = 3_600_000;

interface AudioPlayerWithControlsProps {
  source: {uri: string};
  /** For the lock screen, which can pause the sound and play it on. */
  about?: LockScreenInfo;
  height?: number;
}

/** A longer sound: it can be moved, also by 15 seconds, and plays on while the phone is locked. */
export function AudioPlayerWithControls({source, about, height = 200}: AudioPlayerWithControlsProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const player = useAudioPlayer(source, about);
  if (player === 'Unloaded') return <AudioPlayerBase height={height} speedLabel="1x" />;
  if (player.tag === 'Loaded') return <LoadedAudioPlayer height={height} player={player} />;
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

function LoadedAudioPlayer({height, player}: {height: number; player: LoadedPlayer}) {
  const {play, pause} = usePlaybackManager();
  const {shownMillis, hold, seekTo} = useSeek(player);
  const {sound, status, speedLabel, incrementSpeed} = player;
  return (
    <AudioPlayerBase
      height={height}
      speedLabel={speedLabel}
      positionMillis={shownMillis}
      durationMillis={status.durationMillis}
      isPlaying={status.isPlaying}
      controls={{incrementSpeed, hold, seekTo, toggle: () => void (status.isPlaying ? pause() : play(sound))}}
    />
  );
}

interface AudioPlayerBaseProps {
  height: number;
  speedLabel: string;
  positionMillis?: number;
  /** Without a known length there is no place to move to. */
  durationMillis?: number;
  isPlaying?: boolean;
  /** None while the sound is loading. */
  controls?: {
    toggle: () => void;
    incrementSpeed: () => void;
    hold: (millis: number) => void;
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
  const {white, buttonDisabled} = useTheme().color;
  const [wasPlayed, setWasPlayed] = useState(false);
  const color = controls ? '$white' : '$buttonDisabled';
  const canSeek = durationMillis > 0;
  const withHours = durationMillis >= HOUR_MS;
  const elapsedMillis = Math.floor(positionMillis / 1000) * 1000;
  const elapsed = formatDuration(elapsedMillis, withHours);
  const jump = (millis: number) =>
    controls?.seekTo(Math.min(Math.max(Math.trunc(positionMillis + millis), 0), durationMillis));
  const press = () => {
    setWasPlayed(true);
    controls?.toggle();
  };
  return (
    <YStack width="100%" miw={110} height={height} p="$16" jc="center" gap="$8">
      <SpeedButton label={speedLabel} onPress={controls?.incrementSpeed} />
      <SliderTrack
        value={positionMillis}
        maximumValue={durationMillis}
        step={1}
        thumbSize={10}
        disabled={!canSeek}
        onChange={controls?.hold}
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
        <JumpButton seconds={-15} isDisabled={!canSeek} onPress={() => jump(-JUMP_MS)} />
        <PlayButton isPlaying={isPlaying} isDisabled={!controls} onPress={press} />
        <JumpButton seconds={15} isDisabled={!canSeek} onPress={() => jump(JUMP_MS)} />
      </XStack>
      {!wasPlayed && <LengthBadge durationMillis={durationMillis} />}
    </YStack>
  );
}

interface SpeedButtonProps {
  label: string;
  onPress?: () => void;
}

const SpeedButton = ({label, onPress}: SpeedButtonProps) => (
  <Stack
    {...getAccessibilityProps('button', label)}
    position="absolute"
    top={8}
    right={8}
    width={48}
    height={48}
    ai="center"
    jc="center"
    disabled={!onPress}
    onPress={onPress}
  >
    <Text variant="subtitle1Bold" color={onPress ? '$white' : '$buttonDisabled'} maxFontSizeMultiplier={1.3}>
      {label}
    </Text>
  </Stack>
);

interface JumpButtonProps {
  seconds: number;
  isDisabled: boolean;
  onPress: () => void;
}

function JumpButton({seconds, isDisabled, onPress}: JumpButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.set_types_short'});
  const icon: IconName = seconds < 0 ? 'Backward15Icon' : 'Forward15Icon';
  return (
    <Stack
      {...getAccessibilityProps('button', t('second_count', {count: seconds}))}
      p="$8"
      disabled={isDisabled}
      onPress={onPress}
    >
      <Icon name={icon} size={40} color={isDisabled ? '$buttonDisabled' : '$white'} />
    </Stack>
  );
}

interface PlayButtonProps {
  isPlaying: boolean;
  isDisabled: boolean;
  onPress: () => void;
}

function PlayButton({isPlaying, isDisabled, onPress}: PlayButtonProps) {
  const {t} = useMobileTranslation();
  return (
    <Stack
      {...getAccessibilityProps('button', isPlaying ? t('workouts.timer_action.pause') : t('activities.play'))}
      width={66}
      height={66}
      borderRadius={33}
      backgroundColor="$white"
      ai="center"
      jc="center"
      opacity={isDisabled ? 0.5 : 1}
      disabled={isDisabled}
      onPress={onPress}
    >
      <Icon name={isPlaying ? 'PauseIcon' : 'PlayIcon'} size={32} />
    </Stack>
  );
}

/** How long it is, until it has begun. */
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
