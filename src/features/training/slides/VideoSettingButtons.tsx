import {useAtom} from 'jotai';

import {useMobileTranslation} from '@/i18n';
import {IconButton, IconButtonWrapper} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {MaterialCommunityIcon} from '@/ui/legacy';

import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';
import {useTrack} from '../model/useTrack';

/** For all videos, in this session and later ones. */
export function MuteButton() {
  const [isMuted, setIsMuted] = useAtom(useTrainingSessionContext().isSoundMutedAtom);
  return (
    <IconButtonWrapper
      size="sm"
      aria-label={getAccessibleName('mute')}
      aria-pressed={isMuted}
      pressStyle={{opacity: 0.5}}
      onPress={() => setIsMuted(old => !old)}
    >
      <MaterialCommunityIcon name={isMuted ? 'volume-off' : 'volume-high'} size="22px" color="white" />
    </IconButtonWrapper>
  );
}

/** Starts or stops the slide's video, and with it whether the next ones start by themselves. */
export function AutoPlayButton() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.timer_action'});
  const track = useTrack();
  const [isAutoPlaying, setIsAutoPlaying] = useAtom(useTrainingSessionContext().isAutoPlayingAtom);
  const {videoInstance} = useTrainingSetSlideVideoInstance();

  const toggle = () => {
    if (!videoInstance) {
      setIsAutoPlaying(old => !old);
      return;
    }
    const status = videoInstance.getStatus();
    if (!status.isLoaded) return;
    const isRunning = status.isPlaying || status.isBuffering;
    if (isRunning) videoInstance.pause();
    else videoInstance.play();
    // Not simply the opposite: a browser may have refused to start the video.
    setIsAutoPlaying(!isRunning);
    track(isRunning ? 'VideoAutoPlayPaused' : 'VideoAutoPlayResumed');
  };
  return (
    <IconButton
      size="sm"
      variant="primaryLight"
      icon={isAutoPlaying ? 'PauseIcon' : 'PlayIcon'}
      aria-label={t(isAutoPlaying ? 'pause' : 'resume')}
      onPress={toggle}
    />
  );
}
