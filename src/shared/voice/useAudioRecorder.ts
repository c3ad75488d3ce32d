import {useCallback, useEffect, useId, useRef, useState} from 'react';

import {loginCleanup} from '@/core/login/loginCleanup';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {crashReports} from '@/platform/crashReports';
import {microphonePermission} from '@/platform/mediaPermissions';
import type {PermissionAnswer} from '@/platform/mediaPermissions.types';
import {recordSound} from '@/platform/soundRecorder';
import type {SoundRecording} from '@/platform/soundRecorder.types';
import {mediaPlaybackManager} from '@/shared/playback';

import {RECORDING_OPTIONS} from './recordingOptions';
import {useStopwatch} from './useStopwatch';

const SHORTEST_MS = 800;
const context = {tags: {module: 'useAudioRecorder'}};

/** A recording from the press that begins it. The microphone needs a moment: until then there is nothing to stop. */
interface Attempt {
  isWanted: boolean;
  recording?: SoundRecording;
  /** Tells its panel that another one records now. */
  onReplaced: () => void;
}

/** There is one microphone: a new recording ends the one before it. */
let current: Attempt | undefined;

/** Who signs in next gets nothing of this login, also not what is finished a moment later. */
let wipes = 0;
loginCleanup.on('wipe', () => wipes++);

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

/** Who keeps the finished recording. Without it the hook does, as long as it is mounted. */
export interface KeptRecording {
  recordingUri: string | null;
  onRecordingChange: (uri: string | null) => void;
}

/**
 * Records with the microphone, and asks for its permission. One that was shorter than 0.8 s is dropped. What is under way ends,
 * and is kept, when the app is left or the phone locked, as the microphone is off then, and when something else starts with sound.
 * When the component goes it is lost, unless somebody else keeps recordings.
 */
export function useAudioRecorder(kept?: KeptRecording) {
  const id = useId();
  const stopwatch = useStopwatch();
  const [ownUri, setOwnUri] = useState<string | null>(null);
  const [isRecording, setIsRecording] = useState(false);
  const own = useRef<Attempt>(undefined);
  const isEnding = useRef(false);
  const keep = useLatestCallback(kept ? kept.onRecordingChange : setOwnUri);
  const permission = useMicrophonePermission();

  const stopRecording = useLatestCallback(async () => {
    const attempt = own.current;
    if (!attempt) return;
    own.current = undefined;
    attempt.isWanted = false;
    if (current === attempt) current = undefined;
    mediaPlaybackManager.onUnload(id);
    setIsRecording(false);
    stopwatch.reset();
    const {recording} = attempt;
    if (!recording) return;

    // A second press on the button must not record over it.
    isEnding.current = true;
    const durationMs = getDuration(recording);
    const wipesBefore = wipes;
    try {
      const uri = await recording.stop();
      // An unknown length counts as long enough, and so does 0.
      if (durationMs && durationMs < SHORTEST_MS) return;
      if (wipes === wipesBefore) keep(uri);
    } catch (error) {
      console.warn(error);
    } finally {
      isEnding.current = false;
    }
  });

  const startRecording = useLatestCallback(async () => {
    if (own.current || isEnding.current) return;
    const reset = () => {
      if (own.current !== attempt) return;
      own.current = undefined;
      mediaPlaybackManager.onUnload(id);
      stopwatch.reset();
      setIsRecording(false);
    };
    const attempt: Attempt = {isWanted: true, onReplaced: reset};
    const before = current;
    own.current = current = attempt;
    setIsRecording(true);
    keep(null);
    try {
      if (before) {
        before.isWanted = false;
        before.onReplaced();
        await discard(before.recording);
      }
      // Or the microphone would hear it too.
      mediaPlaybackManager.register(id, {pause: stopRecording});
      mediaPlaybackManager.pauseRest(id);
      const recording = await recordSound(RECORDING_OPTIONS);
      if (!attempt.isWanted) {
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
      if (current === attempt && !attempt.recording) current = undefined;
      if (!attempt.recording) reset();
    }
  });

  useEffect(() => () => stopRecording(), [stopRecording]);
  useAppStateEffect({onBackground: stopRecording});

  return {
    stopwatch,
    recordingUri: kept ? kept.recordingUri : ownUri,
    /** From the press on. */
    isRecording,
    permission,
    startRecording,
    stopRecording,
    clearRecording: useCallback(() => keep(null), [keep]),
  };
}

/** The answer, null while it is being asked. It may change in the phone's settings. */
function useMicrophonePermission() {
  const [permission, setPermission] = useState<PermissionAnswer | null>(null);
  const take = useCallback((answer: Promise<PermissionAnswer>) => {
    answer.then(setPermission, (error: unknown) => console.warn(error));
  }, []);
  useEffect(() => take(microphonePermission.request()), [take]);
  useAppStateEffect({onForeground: useCallback(() => take(microphonePermission.get()), [take])});
  return permission;
}
