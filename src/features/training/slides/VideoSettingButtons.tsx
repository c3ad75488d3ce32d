/*
 * Two header buttons that change how videos play. Their settings are atoms from the session
 * context, so the buttons of all slides in a session share them. Muting only flips its atom, while
 * the autoplay button also commands the slide's video and derives the new setting from what that
 * video was doing.
 */
import {useAtom} from 'jotai';

import {useMobileTranslation} from '@/i18n';
import {IconButton, IconButtonWrapper} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';
import {MaterialCommunityIcon} from '@/ui/legacy';

import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';
import {useTrack} from '../model/useTrack';

/** Applies to all videos, also in later sessions. */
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

/** Plays or pauses the slide's video. The following videos start automatically only if this one plays. */
export function AutoPlayButton() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.timer_action'});
  const track = useTrack();
  const [isAutoPlaying, setIsAutoPlaying] = useAtom(useTrainingSessionContext().isAutoPlayingAtom);
  const {videoInstance} = useTrainingSetSlideVideoInstance();

  const toggle = () => {
    // Without a video there is nothing to command or track, so only the setting flips.
    if (!videoInstance) {
      setIsAutoPlaying(old => !old);
      return;
    }
    const status = videoInstance.getStatus();
    // Before the video has loaded, a press changes nothing, not even the setting.
    if (!status.isLoaded) return;
    // Buffering counts as running, so a press during a stall pauses. If the setting is on but the
    // video stands still, a press plays it and the setting stays on.
    const isRunning = status.isPlaying || status.isBuffering;
    if (isRunning) videoInstance.pause();
    else videoInstance.play();
    // Don't just toggle the setting: the browser may have blocked autoplay.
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
