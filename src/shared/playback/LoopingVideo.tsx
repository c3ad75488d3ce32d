import {useRef} from 'react';

import {VideoView} from '@/platform/videoView';
import type {VideoHandle, VideoViewProps} from '@/platform/videoView.types';

import {useRegisteredVideo} from './useRegisteredVideo';

/** A video of one's own, over and over, to look at before it is sent. */
export function LoopingVideo(props: Pick<VideoViewProps, 'uri' | 'shouldPlay' | 'contentFit' | 'style'>) {
  const video = useRef<VideoHandle>(null);
  const report = useRegisteredVideo({pause: () => video.current?.pause()});
  return <VideoView ref={video} isLooping onStatus={report} {...props} />;
}
