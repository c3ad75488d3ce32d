/*
 * Shows a voice memo as a row with a play button, a speed button, a slider and the remaining time.
 * The state from `useAudioPlayer` decides what is rendered: a spinner before loading, a retry row
 * after an error, or the full controls. Playback starts and pauses through the shared playback
 * manager, while `useSeek` supplies the displayed position and handles drags. Until playback has
 * started, the whole row acts as a play button; after that, the slider takes over.
 */
import {ActivityIndicator, Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';

import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import type {SoundSource} from '@/platform/sound.types';
import {formatDuration} from '@/shared/formatting';
import {usePlaybackManager} from '@/shared/playback';
import {Icon, SliderTrack, Stack, Text, useTheme} from '@/ui';

import {type AudioPlayerState, useAudioPlayer} from './useAudioPlayer';
import {useSeek} from './useSeek';

interface AudioPlayerProps {
  source: SoundSource;
  /**
   * The two track colours fall back to the theme's progress colours if omitted.
   */
  playedColor?: string;
  unPlayedColor?: string;
  /** Background of the remaining time. */
  durationColor?: string;
  durationTextColor?: string;
  backgroundColor?: string;
  /** Long press on the row. Only works before playback starts. */
  onLongPress?: () => void;
  /**
   * Applied after the row's own styles and `backgroundColor`, so it can override both.
   */
  style?: StyleProp<ViewStyle>;
}

export function AudioPlayer({source, backgroundColor, style, ...props}: AudioPlayerProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const player = useAudioPlayer(source);
  const row = [styles.row, {backgroundColor}, style];
  // This state is a plain string, whereas the others are objects with a `tag`. It must be ruled
  // out before `tag` is read.
  if (player === 'Unloaded') {
    return (
      <View style={[row, styles.centred]}>
        <ActivityIndicator size="small" />
      </View>
    );
  }
  // The whole row is the retry button, so a press on the message works as well as one on the
  // label.
  if (player.tag === 'Error') {
    return (
      <Pressable
        accessibilityRole="button"
        accessibilityHint={tCommon('try_again')}
        onPress={player.retry}
        style={[row, styles.failed]}
      >
        <Text flexShrink={1}>{t('audio_loading_error')}</Text>
        <Text variant="subtitle1Bold">{tCommon('try_again')}</Text>
      </Pressable>
    );
  }
  // `backgroundColor` and `style` are already part of `row`. What remains in `props` are the
  // colours and the long press handler.
  return <LoadedPlayer {...props} player={player} rowStyle={row} />;
}

interface LoadedPlayerProps extends Omit<AudioPlayerProps, 'source' | 'backgroundColor' | 'style'> {
  /**
   * Narrowed to the loaded variant, so the sound and its status can be used without further
   * checks.
   */
  player: Extract<AudioPlayerState, {tag: 'Loaded'}>;
  rowStyle: StyleProp<ViewStyle>;
}

function LoadedPlayer({
  player,
  rowStyle,
  playedColor,
  unPlayedColor,
  durationColor,
  durationTextColor,
  onLongPress,
}: LoadedPlayerProps) {
  const {t} = useMobileTranslation();
  const {progressBackground, progressBackgroundActive, white} = useTheme().color;
  const {play, pause} = usePlaybackManager();
  const {sound, status, state} = player;
  // The duration can be missing from the status. With 0 as the default, the row counts as not
  // started and the slider stays disabled.
  const {positionMillis, durationMillis = 0} = status;
  // The slider, its label and the remaining time share `displayedMillis`, so they always agree: at
  // 15,000 of 60,000 ms, the slider is at a quarter and 45 seconds remain.
  const {displayedMillis, dragTo, seekTo} = useSeek(player);
  // Switches the row between two modes. While false, a press anywhere plays and the slider is
  // disabled. Once true, the row ignores presses, so that touching the slider to seek doesn't also
  // trigger playback. It uses the player's real position, not the displayed one.
  const hasStarted = durationMillis > 0 && positionMillis > 0;

  const playSound = () => void play(sound);

  return (
    <Pressable
      // Screen readers and keyboards use the button inside.
      accessible={false}
      tabIndex={-1}
      disabled={hasStarted}
      onPress={playSound}
      onLongPress={onLongPress}
      style={rowStyle}
    >
      <Stack
        accessibilityRole="button"
        aria-label={status.isPlaying ? t('workouts.timer_action.pause') : t('activities.play')}
        disabled={state === 'Loading'}
        onPress={() => (state === 'Playing' ? void pause() : playSound())}
        hitSlop={10}
      >
        <Icon name={status.isPlaying ? 'PauseIcon' : 'PlayIcon'} size="$24" />
      </Stack>
      <Stack
        accessibilityRole="button"
        onPress={player.incrementSpeed}
        hitSlop={8}
        width={32}
        height={32}
        borderRadius={16}
        borderWidth={1}
        borderColor="$textTertiary"
        ai="center"
        jc="center"
      >
        <Text variant="caption2" maxFontSizeMultiplier={1.2}>
          {player.speedLabel}
        </Text>
      </Stack>
      <View style={styles.slider}>
        <SliderTrack
          value={displayedMillis}
          maximumValue={durationMillis}
          step={1}
          thumbSize={0}
          disabled={!hasStarted}
          onChange={dragTo}
          onSlideEnd={seekTo}
          trackColor={unPlayedColor ?? progressBackground.val}
          fillColor={playedColor ?? progressBackgroundActive.val}
          accessibilityLabel={`${formatDuration(displayedMillis)} / ${formatDuration(durationMillis)}`}
        />
      </View>
      <View pointerEvents="none" style={[styles.remaining, {backgroundColor: durationColor ?? white.val}]}>
        <Text variant="caption1" color={durationTextColor} maxFontSizeMultiplier={1.2}>
          {formatDuration(durationMillis - displayedMillis)}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * `centred` and `failed` come last in their style arrays, so `failed` replaces the fixed height
 * even if the caller's `style` sets one.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    width: '100%',
    minWidth: 110,
    height: 56,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  centred: {justifyContent: 'center'},
  // Let a long error message wrap without squeezing "Try again".
  failed: {
    height: 'auto',
    minHeight: 56,
    paddingVertical: 8,
    flexWrap: 'wrap',
    alignContent: 'center',
    justifyContent: 'space-between',
  },
  slider: {flex: 1, minWidth: 0},
  remaining: {paddingHorizontal: 6, paddingVertical: 2, borderRadius: 8},
});
