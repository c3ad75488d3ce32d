export {AudioPlayer} from './AudioPlayer';
export {AudioRecorder, type AudioRecorderHandle} from './AudioRecorder';
export {RecordButton} from './RecordButton';
export {type AudioPlayerState, useAudioPlayer} from './useAudioPlayer';
export {type KeptRecording, useAudioRecorder} from './useAudioRecorder';
export {type Stopwatch, useStopwatch} from './useStopwatch';
