export {AudioPlayer} from './AudioPlayer';
export {AudioRecorder, type AudioRecorderHandle} from './AudioRecorder';
export {RecordButton} from './RecordButton';
export {type AudioPlayerState, type LoadedPlayer, useAudioPlayer} from './useAudioPlayer';
export {useAudioRecorder} from './useAudioRecorder';
export {useSeek} from './useSeek';
export {type Stopwatch, useStopwatch} from './useStopwatch';
