/*
 * Tests `useAudioRecorder` and `RecordButton` separately, with `recordSound` mocked so that each
 * test decides when the microphone becomes ready. A test calls `prepareMicrophone` before
 * `startRecording`, checks the state in between if needed, and then calls `start` on the
 * microphone. The playback manager and `loginCleanup` are not mocked here, so interruptions and
 * logout reach the hook through the same calls as in the app.
 */
import {act, fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react-native';

import {loginCleanup} from '@/core/login/loginCleanup';
import {createSound} from '@/platform/sound';
import {recordSound} from '@/platform/soundRecorder';
import {usePlaybackManager} from '@/shared/playback';
import {setAppState} from '@testing/setAppState';

import {RecordButton} from './RecordButton';
import {useAudioRecorder} from './useAudioRecorder';

jest.mock('@/platform/soundRecorder', () => ({recordSound: jest.fn()}));

/** A microphone that is ready when the test calls `start`. */
function prepareMicrophone(durationMillis = 5000) {
  // The promise runs its callback immediately, so this placeholder is already replaced by
  // `resolve` when the function returns.
  let start = () => {};
  const started = new Promise<void>(resolve => (start = resolve));
  const stop = jest.fn(async () => 'file:///memo.mp4');
  // Serves a single `recordSound` call. Microphones prepared one after another are handed out in
  // that order, which the test with two recorders needs.
  jest.mocked(recordSound).mockImplementationOnce(async () => {
    await started;
    return {stop, getStatus: () => ({isRecording: true, durationMillis})};
  });
  return {stop, start: () => act(async () => start())};
}

const renderRecorder = async (recordingState?: Parameters<typeof useAudioRecorder>[0]) => {
  const hook = renderHook(() => useAudioRecorder(recordingState));
  // Lets the permission request made on mount finish, so that its state update happens inside
  // `act`.
  await act(async () => undefined);
  return hook;
};

it('returns the recorded file until it is cleared', async () => {
  const {result} = await renderRecorder();
  const microphone = prepareMicrophone();
  await act(async () => {
    result.current.startRecording();
  });
  // The hook reports a recording from the tap, but the stopwatch waits for the microphone.
  expect(result.current.isRecording).toBe(true);
  expect(result.current.stopwatch.isRunning).toBe(false);
  await microphone.start();
  expect(result.current.stopwatch.isRunning).toBe(true);
  await act(async () => result.current.stopRecording());
  expect(result.current).toMatchObject({isRecording: false, recordingUri: 'file:///memo.mp4'});
  act(() => result.current.clearRecording());
  expect(result.current.recordingUri).toBeNull();
});

// The limit is 800 ms: 799 is below it and the file is dropped, 800 is kept. 0 is kept too,
// because the hook treats it as an unknown length.
it.each([
  [799, null],
  [800, 'file:///memo.mp4'],
  [0, 'file:///memo.mp4'],
])('after a recording of %d ms, the file is %s', async (duration, uri) => {
  const {result} = await renderRecorder();
  const microphone = prepareMicrophone(duration);
  await act(async () => {
    result.current.startRecording();
  });
  await microphone.start();
  await act(async () => result.current.stopRecording());
  expect(result.current.recordingUri).toBe(uri);
});

// Both endings mark the attempt as inactive while it has no recording to stop yet. When
// `recordSound` resolves, `startRecording` sees this and stops the new recording itself, or the
// microphone would stay on.
it.each(['stopped', 'closed'])('discards the recording if it is %s before the microphone is ready', async end => {
  const {result, unmount} = await renderRecorder();
  const microphone = prepareMicrophone();
  await act(async () => {
    result.current.startRecording();
  });
  if (end === 'closed') unmount();
  else await act(async () => result.current.stopRecording());
  await microphone.start();
  expect(microphone.stop).toHaveBeenCalledTimes(1);
});

it('stops another recording when a new one starts', async () => {
  // Two separate hooks, linked only by `currentAttempt` in the module.
  const [first, second] = [await renderRecorder(), await renderRecorder()];
  const microphone = prepareMicrophone();
  await act(async () => {
    first.result.current.startRecording();
  });
  await microphone.start();
  const next = prepareMicrophone();
  await act(async () => {
    second.result.current.startRecording();
  });
  await next.start();
  // The second hook stops the first recording and resets its owner, which forgets the attempt. A
  // later stop or unmount of the first hook therefore doesn't stop it again.
  expect(microphone.stop).toHaveBeenCalledTimes(1);
  expect(first.result.current.isRecording).toBe(false);
  expect(second.result.current.isRecording).toBe(true);
});

describe('interrupted recording', () => {
  const startRecording = async () => {
    const {result} = await renderRecorder();
    const microphone = prepareMicrophone();
    await act(async () => {
      result.current.startRecording();
    });
    await microphone.start();
    expect(result.current.isRecording).toBe(true);
    return result;
  };

  it('keeps the recording when the phone is locked', async () => {
    const result = await startRecording();
    setAppState('background');
    // Saving continues after the state change, so the file arrives a moment later.
    await waitFor(() => expect(result.current).toMatchObject({isRecording: false, recordingUri: 'file:///memo.mp4'}));
  });

  it('keeps the recording when another sound starts', async () => {
    const {play} = usePlaybackManager();
    const lesson = await createSound({uri: 'https://files.test/lesson.mp4'});
    await play(lesson);
    const result = await startRecording();
    // Starting to record pauses the other sounds through `pauseOthers`.
    expect(lesson.getStatus()).toMatchObject({isPlaying: false});
    // In the other direction, the manager calls the `pause` that the recorder registered, which is
    // `stopRecording`.
    await act(() => play(lesson));
    expect(lesson.getStatus()).toMatchObject({isPlaying: true});
    expect(result.current).toMatchObject({isRecording: false, recordingUri: 'file:///memo.mp4'});
  });
});

it('passes an unfinished recording to its owner on unmount, but not after logout', async () => {
  for (const isLoggedOut of [false, true]) {
    const onRecordingChange = jest.fn();
    const {result, unmount} = await renderRecorder({recordingUri: null, onRecordingChange});
    const microphone = prepareMicrophone();
    await act(async () => {
      result.current.startRecording();
    });
    await microphone.start();
    unmount();
    // Must follow `unmount` without an await. The hook has noted the logout count and is waiting
    // for the file, so a wipe now makes the counts differ and the file is dropped.
    if (isLoggedOut) loginCleanup.emit('wipe');
    await act(async () => undefined);
    // Starting a recording reports null first. After a logout that remains the last call, as no
    // file follows it.
    expect(onRecordingChange.mock.lastCall).toEqual([isLoggedOut ? null : 'file:///memo.mp4']);
  }
});

describe('RecordButton', () => {
  const start = jest.fn();
  const stop = jest.fn();
  // `isRunning` follows `isRecording`, so the button is never in its starting phase, in which it
  // ignores taps.
  const button = (isRecording: boolean) => (
    <RecordButton
      isRecording={isRecording}
      startRecording={start}
      stopRecording={stop}
      stopwatch={{text: '00:00', isRunning: isRecording}}
    />
  );
  beforeEach(() => jest.clearAllMocks());

  it('keeps recording after a quick tap whose release is reported late', () => {
    const {rerender} = render(button(false));
    fireEvent.press(screen.getByRole('button'));
    rerender(button(true));
    // A tap doesn't mark the button as held, so this late release must not stop the recording,
    // although `isRecording` is already true.
    fireEvent(screen.getByRole('button'), 'pressOut');
    expect([start, stop].map(({mock}) => mock.calls.length)).toEqual([1, 0]);
    fireEvent.press(screen.getByRole('button'));
    expect(stop).toHaveBeenCalledTimes(1);
  });

  it('stops recording when a held button is released', () => {
    const {rerender} = render(button(false));
    // Marks the button as held in a ref, which survives the rerender. The release then stops the
    // recording.
    fireEvent(screen.getByRole('button'), 'longPress');
    rerender(button(true));
    fireEvent(screen.getByRole('button'), 'pressOut');
    expect([start, stop].map(({mock}) => mock.calls.length)).toEqual([1, 1]);
  });
});
