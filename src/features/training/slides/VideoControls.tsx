/*
 * Lets the client rewind, pause or resume, and forward the slide's video. Each press asks the
 * video instance for its status, acts on it and then tracks an event; without a loaded video it
 * does nothing. The `isPlaying` prop only decides how the middle button looks and is read out.
 */
import {useMobileTranslation} from '@/i18n';
import {Circle, Icon, type IconName, XStack} from '@/ui';

import {useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';
import {useTrack} from '../model/useTrack';
import {useSeekVideo} from './useSeekVideo';

const SEEK_STEP_IN_SECONDS = 15;

export function VideoControls({isPlaying}: {isPlaying: boolean}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.timer_action'});
  const track = useTrack();
  const {videoInstance} = useTrainingSetSlideVideoInstance();
  const seekTo = useSeekVideo();

  const togglePlaying = () => {
    const status = videoInstance?.getStatus();
    if (!videoInstance || !status?.isLoaded) return;
    if (status.isPlaying) videoInstance.pause();
    else videoInstance.play();
    // `status` was read before the command: if the video was playing then, this press has paused
    // it.
    track(status.isPlaying ? 'VideoPaused' : 'VideoResumed');
  };
  // The sign of `seconds` gives the direction, and positions are in milliseconds. Rewinding at
  // 40000 asks for 40000 - 15 * 1000 = 25000.
  const seek = (seconds: number) => {
    const status = videoInstance?.getStatus();
    if (!status?.isLoaded) return;
    seekTo(status.positionMillis + seconds * 1000);
    track(seconds > 0 ? 'VideoForwarded' : 'VideoRewinded');
  };
  return (
    <XStack ai="center" gap="$24">
      <RoundButton icon="Backward15Icon" label="-15 s" onPress={() => seek(-SEEK_STEP_IN_SECONDS)} />
      <RoundButton
        icon={isPlaying ? 'PauseIcon' : 'PlayIcon'}
        label={t(isPlaying ? 'pause' : 'resume')}
        isLarge
        onPress={togglePlaying}
      />
      <RoundButton icon="Forward15Icon" label="+15 s" onPress={() => seek(SEEK_STEP_IN_SECONDS)} />
    </XStack>
  );
}

interface RoundButtonProps {
  icon: IconName;
  /**
   * For screen readers, since the button only displays an icon.
   */
  label: string;
  isLarge?: boolean;
  onPress: () => void;
}

const RoundButton = ({icon, label, isLarge = false, onPress}: RoundButtonProps) => (
  <Circle
    size={isLarge ? 64 : 48}
    bg="$surfaceOverlay"
    accessibilityRole="button"
    aria-label={label}
    onPress={onPress}
    pressStyle={{opacity: 0.5}}
  >
    <Icon name={icon} size={isLarge ? 32 : 24} color="$textInvertPrimary" />
  </Circle>
);
