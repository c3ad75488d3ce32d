/*
 * Chooses what lies over a train-along video. Without castable media it shows the play controls
 * inside the usual overlay; otherwise the cast player takes their place, and a tap on it makes the
 * shared overlay state visible.
 */
import {StyleSheet} from 'react-native';

import {useCastMedia, VideoPlayerCast} from '@/shared/playback';
import {Stack} from '@/ui';

import {useTrainingSetSlideContext, useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';
import {VideoControls} from './VideoControls';
import {VideoOverlay} from './VideoOverlay';

interface TrainAlongOverlayProps {
  videoUri: string;
  posterUri?: string;
  isPlaying: boolean;
}

/** The controls of a video to train along with, or of the TV that it is cast to. */
export function TrainAlongOverlay({videoUri, posterUri, isPlaying}: TrainAlongOverlayProps) {
  const {overlayState} = useTrainingSetSlideContext();
  const {videoInstance} = useTrainingSetSlideVideoInstance();
  const pauseVideo = () => videoInstance?.pause();
  // The same object goes to the castable check and to the cast player, so both work with one
  // video. The instance can still be unset here, hence the optional call in `pauseVideo`.
  const media = {src: videoUri, posterSrc: posterUri, videoInstance, pauseVideo};
  const {isMediaCastable} = useCastMedia(media);
  if (!isMediaCastable) {
    return (
      <VideoOverlay>
        <VideoControls isPlaying={isPlaying} />
      </VideoOverlay>
    );
  }
  return (
    <Stack
      style={StyleSheet.absoluteFill}
      accessible={false}
      tabIndex={-1}
      jc="center"
      onPress={() => overlayState.set('visible')}
    >
      <VideoPlayerCast {...media} showCastButton={false} showCastControlsButton={false} style={styles.cast} />
    </Stack>
  );
}

const styles = StyleSheet.create({cast: {width: '100%', height: 300}});
