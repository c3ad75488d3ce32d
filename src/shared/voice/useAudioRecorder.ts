import {useCallback, useEffect, useId, useRef, useState} from 'react';

import {loginCleanup} from '@/core/login/loginCleanup';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {crashReports} from '@/platform/crashReports';
import {microphonePermission} from '@/platform/mediaPermissions';
import type {PermissionResult} from '@/platform/mediaPermissions.types';
import {recordSound} from '@/platform/soundRecorder';
import type {SoundRecording} from '@/platform/soundRecorder.types';
import {mediaPlaybackManager} from '@/shared/playback';

import {RECORDING_OPTIONS} from './recordingOptions';
import {useStopwatch} from './useStopwatch';

const MIN_DURATION_MS = 800;
const context = {tags: {module: 'useAudioRecorder'}};

/** A recording, from the tap that starts it. `recording` is undefined until the microphone is ready. */
interface Attempt {
  isActive: boolean;
  recording?: SoundRecording;
  /** Called when another recording starts. */
  onReplaced: () => void;
}

/** There is only one microphone: a new recording ends the previous one. */
let currentAttempt: Attempt | undefined;

/** Discard recordings that finish after logout. */
let logoutCount = 0;
loginCleanup.on('wipe', () => logoutCount++);

function getDuration(recording: SoundRecording) {
  try {
    return recording.getStatus().durationMillis;
  } catch (error) {
    console.warn(error);
    return null;
  }
}

const discard = (recording: SoundRecording | undefined) =>
  recording?.stop().catch((error: unknown) => console.warn(error));

/** Controlled state. Without it, the hook keeps the recording until it unmounts. */
export interface RecordingState {
  recordingUri: string | null;
  onRecordingChange: (uri: string | null) => void;
}

/**
 * Records with the microphone and requests permission. Discards recordings shorter than 0.8 seconds. Stops and keeps
 * the recording when the app goes to the background or something else starts playing. Unmounting discards it, unless
 * `recordingState` is given.
 */
export function useAudioRecorder(recordingState?: RecordingState) {
  const id = useId();
  const stopwatch = useStopwatch();
  const [ownUri, setOwnUri] = useState<string | null>(null);
  const [isRecording, setIsRecording] = useState(false);
  const ownAttempt = useRef<Attempt>(undefined);
  const isStopping = useRef(false);
  const setRecordingUri = useLatestCallback(recordingState ? recordingState.onRecordingChange : setOwnUri);
  const permission = useMicrophonePermission();

  const stopRecording = useLatestCallback(async () => {
    const attempt = ownAttempt.current;
    if (!attempt) return;
    ownAttempt.current = undefined;
    attempt.isActive = false;
    if (currentAttempt === attempt) currentAttempt = undefined;
    mediaPlaybackManager.onUnload(id);
    setIsRecording(false);
    stopwatch.reset();
    const {recording} = attempt;
    if (!recording) return;

    // Ignore another tap until this recording is saved.
    isStopping.current = true;
    const durationMs = getDuration(recording);
    const logoutCountBefore = logoutCount;
    try {
      const uri = await recording.stop();
      // Keep the recording if its length is unknown or 0.
      if (durationMs && durationMs < MIN_DURATION_MS) return;
      if (logoutCount === logoutCountBefore) setRecordingUri(uri);
    } catch (error) {
      console.warn(error);
    } finally {
      isStopping.current = false;
    }
  });

  const startRecording = useLatestCallback(async () => {
    if (ownAttempt.current || isStopping.current) return;
    const reset = () => {
      if (ownAttempt.current !== attempt) return;
      ownAttempt.current = undefined;
      mediaPlaybackManager.onUnload(id);
      stopwatch.reset();
      setIsRecording(false);
    };
    const attempt: Attempt = {isActive: true, onReplaced: reset};
    const before = currentAttempt;
    ownAttempt.current = currentAttempt = attempt;
    setIsRecording(true);
    setRecordingUri(null);
    try {
      if (before) {
        before.isActive = false;
        before.onReplaced();
        await discard(before.recording);
      }
      // Otherwise the microphone would pick them up.
      mediaPlaybackManager.register(id, {pause: stopRecording});
      mediaPlaybackManager.pauseOthers(id);
      const recording = await recordSound(RECORDING_OPTIONS);
      if (!attempt.isActive) {
        await discard(recording);
        return;
      }
      attempt.recording = recording;
      stopwatch.start();
      const status = recording.getStatus();
      if (!status.isRecording) {
        const report = {...context, level: 'warning', extra: {...status}} as const;
        crashReports.captureMessage('Recording started but status.isRecording is false', report);
      }
    } catch (error) {
      crashReports.captureException(error, context);
      if (currentAttempt === attempt && !attempt.recording) currentAttempt = undefined;
      if (!attempt.recording) reset();
    }
  });

  useEffect(() => () => stopRecording(), [stopRecording]);
  useAppStateEffect({onBackground: stopRecording});

  return {
    stopwatch,
    recordingUri: recordingState ? recordingState.recordingUri : ownUri,
    /** True from the tap, before the microphone is ready. */
    isRecording,
    permission,
    startRecording,
    stopRecording,
    clearRecording: useCallback(() => setRecordingUri(null), [setRecordingUri]),
  };
}

/** Null until the user has answered. Checked again when the app returns, as it can change in the device settings. */
function useMicrophonePermission() {
  const [permission, setPermission] = useState<PermissionResult | null>(null);
  const update = useCallback((response: Promise<PermissionResult>) => {
    response.then(setPermission, (error: unknown) => console.warn(error));
  }, []);
  useEffect(() => update(microphonePermission.request()), [update]);
  useAppStateEffect({onForeground: useCallback(() => update(microphonePermission.get()), [update])});
  return permission;
}
