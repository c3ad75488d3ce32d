import {act, fireEvent, render, renderHook, screen, waitFor} from '@testing-library/react-native';

import {loginCleanup} from '@/core/login/loginCleanup';
import {createSound} from '@/platform/sound';
import {recordSound} from '@/platform/soundRecorder';
import {usePlaybackManager} from '@/shared/playback';
import {setAppState} from '@testing/setAppState';

import {RecordButton} from './RecordButton';
import {useAudioRecorder} from './useAudioRecorder';

jest.mock('@/platform/soundRecorder', () => ({recordSound: jest.fn()}));

/** The microphone as the phone gives it: when a test says so. */
function prepareMicrophone(durationMillis = 5000) {
  let start = () => {};
  const started = new Promise<void>(resolve => (start = resolve));
  const stop = jest.fn(async () => 'file:///memo.mp4');
  jest.mocked(recordSound).mockImplementationOnce(async () => {
    await started;
    return {stop, getStatus: () => ({isRecording: true, durationMillis})};
  });
  return {stop, start: () => act(async () => start())};
}

const renderRecorder = async (kept?: Parameters<typeof useAudioRecorder>[0]) => {
  const hook = renderHook(() => useAudioRecorder(kept));
  await act(async () => undefined);
  return hook;
};

it('gives the file of a recording, and forgets it when asked', async () => {
  const {result} = await renderRecorder();
  const microphone = prepareMicrophone();
  await act(async () => {
    result.current.startRecording();
  });
  expect(result.current.isRecording).toBe(true);
  expect(result.current.stopwatch.isRunning).toBe(false);
  await microphone.start();
  expect(result.current.stopwatch.isRunning).toBe(true);
  await act(async () => result.current.stopRecording());
  expect(result.current).toMatchObject({isRecording: false, recordingUri: 'file:///memo.mp4'});
  act(() => result.current.clearRecording());
  expect(result.current.recordingUri).toBeNull();
});

it.each([
  [799, null],
  [800, 'file:///memo.mp4'],
  [0, 'file:///memo.mp4'],
])('after %d ms there is %s', async (duration, uri) => {
  const {result} = await renderRecorder();
  const microphone = prepareMicrophone(duration);
  await act(async () => {
    result.current.startRecording();
  });
  await microphone.start();
  await act(async () => result.current.stopRecording());
  expect(result.current.recordingUri).toBe(uri);
});

it.each(['let go', 'closed'])('records nothing when it is %s before the microphone is there', async end => {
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

it('ends the recording of another panel', async () => {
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
  expect(microphone.stop).toHaveBeenCalledTimes(1);
  expect(first.result.current.isRecording).toBe(false);
  expect(second.result.current.isRecording).toBe(true);
});

describe('is kept up to where', () => {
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

  it('the phone was locked', async () => {
    const result = await startRecording();
    setAppState('background');
    await waitFor(() => expect(result.current).toMatchObject({isRecording: false, recordingUri: 'file:///memo.mp4'}));
  });

  it('another sound was started, and silences what played before it', async () => {
    const {play} = usePlaybackManager();
    const lesson = await createSound({uri: 'https://files.test/lesson.mp4'});
    await play(lesson);
    const result = await startRecording();
    expect(lesson.getStatus()).toMatchObject({isPlaying: false});
    await act(() => play(lesson));
    expect(lesson.getStatus()).toMatchObject({isPlaying: true});
    expect(result.current).toMatchObject({isRecording: false, recordingUri: 'file:///memo.mp4'});
  });
});

it('hands what was under way to its keeper when it closes, but not after a logout', async () => {
  for (const isLoggedOut of [false, true]) {
    const onRecordingChange = jest.fn();
    const {result, unmount} = await renderRecorder({recordingUri: null, onRecordingChange});
    const microphone = prepareMicrophone();
    await act(async () => {
      result.current.startRecording();
    });
    await microphone.start();
    unmount();
    if (isLoggedOut) loginCleanup.emit('wipe');
    await act(async () => undefined);
    expect(onRecordingChange.mock.lastCall).toEqual([isLoggedOut ? null : 'file:///memo.mp4']);
  }
});

describe('RecordButton', () => {
  const start = jest.fn();
  const stop = jest.fn();
  const button = (isRecording: boolean) => (
    <RecordButton
      isRecording={isRecording}
      startRecording={start}
      stopRecording={stop}
      stopwatch={{text: '00:00', isRunning: isRecording}}
    />
  );
  beforeEach(() => jest.clearAllMocks());

  it('goes on after a quick tap whose release is told late', () => {
    const {rerender} = render(button(false));
    fireEvent.press(screen.getByRole('button'));
    rerender(button(true));
    fireEvent(screen.getByRole('button'), 'pressOut');
    expect([start, stop].map(({mock}) => mock.calls.length)).toEqual([1, 0]);
    fireEvent.press(screen.getByRole('button'));
    expect(stop).toHaveBeenCalledTimes(1);
  });

  it('stops when it is let go after a hold', () => {
    const {rerender} = render(button(false));
    fireEvent(screen.getByRole('button'), 'longPress');
    rerender(button(true));
    fireEvent(screen.getByRole('button'), 'pressOut');
    expect([start, stop].map(({mock}) => mock.calls.length)).toEqual([1, 1]);
  });
});
