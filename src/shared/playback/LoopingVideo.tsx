/*
 * Plays a video in a loop and passes its status reports to the registration hook, which in turn
 * receives a way to pause it.
 */
import {useRef} from 'react';

import {VideoView} from '@/platform/videoView';
import type {VideoHandle, VideoViewProps} from '@/platform/videoView.types';

import {useRegisteredVideo} from './useRegisteredVideo';

/** Preview of a video that the user has recorded. */
export function LoopingVideo(props: Pick<VideoViewProps, 'uri' | 'shouldPlay' | 'contentFit' | 'style'>) {
  const video = useRef<VideoHandle>(null);
  // Reads the handle when called, so pausing without a mounted video does nothing.
  const report = useRegisteredVideo({pause: () => video.current?.pause()});
  return <VideoView ref={video} isLooping onStatus={report} {...props} />;
}
