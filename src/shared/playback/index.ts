export {CastButton} from './cast/CastButton';
export {useCast} from './cast/useCast';
export {useCastMedia} from './cast/useCastMedia';
export {VideoPlayerCast} from './cast/VideoPlayerCast';
export {LoopingVideo} from './LoopingVideo';
export {mediaPlaybackManager} from './mediaPlaybackManager';
export {usePlaybackManager} from './playbackManager';
export {preparedSounds} from './preparedSounds';
export {
  getMostSupportedAudio,
  getMostSupportedVideo,
  getSupportedAttachment,
  isSupportedAttachment,
  supportedAudioTypes,
  supportedMimeTypes,
  supportedVideoTypes,
} from './supportedAttachment';
export {usePlayableUrl} from './usePlayableUrl';
export {useRegisteredVideo} from './useRegisteredVideo';
export {useSound} from './useSound';
export {VideoPlayer} from './VideoPlayer';
