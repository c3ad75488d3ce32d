/*
 * Tests uploads from the press of a button to the server's confirmation. `Sender` runs `useUpload`
 * against the demo backend, while the mocked `localFiles` plays the phone: `upload` sends the
 * bytes through `fetch`, and `read` supplies them to the fallback. Failures come either from the
 * backend, through `faults`, or from a replaced phone function. The tests then check the
 * callbacks, the reports to Sentry and the text on screen. The last group sends several pictures
 * together.
 */
import {captureException} from '@sentry/react-native';
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {setCurrentLogin} from '@/core/graphql/currentLogin';
import {localFiles} from '@/platform/localFiles';
import type {FileUpload} from '@/platform/localFiles.types';
import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import type {PickedMedia} from './pickedMedia';
import {useProgressPicturesUpload} from './useProgressPicturesUpload';
import {useUpload} from './useUpload';

jest.mock('@/platform/localFiles', () => ({localFiles: {upload: jest.fn(), read: jest.fn()}}));

/**
 * The content type is derived from this URL, so its upper-case extension returns as "image/JPG" in
 * the expectations.
 */
const photo = {uri: 'file:///cache/IMG_1.JPG', type: 'image', previewUrl: ''} as const;
const bytes = new TextEncoder().encode('a photo');
const onCompleted = jest.fn();
const onError = jest.fn();

/**
 * "Idle" is missing while an upload runs, so tests can wait for the text to learn that it has
 * ended.
 */
function Sender() {
  const [startUpload, isUploading] = useUpload();
  const send = () => startUpload({file: photo, fileType: 'image', isPublic: false, onCompleted, onError});
  return (
    <>
      <Button text="Send" onPress={() => void send()} />
      {!isUploading && <Text>Idle</Text>}
    </>
  );
}

/** Stands in for the native upload, using the `fetch` of the demo backend. */
async function sendByPhone({url, contentType}: FileUpload) {
  // `fetch` doesn't reject on an error status, so the status is passed on and the uploader judges
  // it.
  const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body: bytes});
  return status;
}

// Several tests replace these implementations and `clearAllMocks` doesn't bring them back, so they
// are set anew each time.
beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(localFiles.upload).mockImplementation(sendByPhone);
  jest.mocked(localFiles.read).mockResolvedValue(bytes);
});

const send = () => userEvent.press(screen.getByRole('button', {name: 'Send'}));

/**
 * Takes the file id from the first `onCompleted` call and looks up the type that the backend
 * stored for it.
 */
async function uploadedType(backend: ReturnType<typeof createDemoBackend>) {
  await waitFor(() => expect(onCompleted).toHaveBeenCalled());
  const [{response}] = onCompleted.mock.calls[0] as [{response: {fileUploadComplete: {id: string}}}];
  return backend.store().uploadedContent(response.fileUploadComplete.id)?.type;
}

it('uploads a file and returns it', async () => {
  const {backend} = await renderScreen(Sender);
  await send();
  expect(await uploadedType(backend)).toBe('image/JPG');
  expect(await screen.findByText('Idle')).toBeOnTheScreen();
  expect(localFiles.read).not.toHaveBeenCalled();
});

it('falls back to reading the file if the native upload fails, without reporting an error', async () => {
  const {backend} = await renderScreen(Sender);
  // Fails a single request: the native upload gets the 503, and the fallback then succeeds.
  backend.faults.add({match: '/uploads/', status: 503, times: 1});
  await send();
  expect(await uploadedType(backend)).toBe('image/JPG');
  expect(captureException).not.toHaveBeenCalled();
});

it.each([
  ['the server returns no upload URL', 'UseUpload_UploadStart', 'startUpload'],
  ['the upload and its fallback fail', '/uploads/', 'uploading'],
  ['the server doesn’t confirm the upload', 'UseUpload_UploadEnd', 'endUpload'],
])('notifies the user, the caller and support when %s', async (_name, match, step) => {
  const {backend} = await renderScreen(Sender);
  // Without `times`, the fault also hits the fallback. The reported step is then "uploading", the
  // last one that was started.
  backend.faults.add(match === '/uploads/' ? {match, status: 500} : {match, message: 'Out of order'});
  await send();
  expect(await screen.findByText(/Error while uploading.* event-id/)).toBeOnTheScreen();
  expect(captureException).toHaveBeenCalledWith(expect.any(Error), {tags: {module: 'useUpload', step}});
  expect(onError).toHaveBeenCalledWith(expect.any(Error), step);
  expect(onCompleted).not.toHaveBeenCalled();
});

describe('stalled connection', () => {
  afterEach(() => jest.useRealTimers());
  const MINUTE = 60_000;
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  // Renders with real timers and switches to fake ones just before the press, so that the timers
  // of the upload are fake. Returns the argument of the first native upload, which holds its
  // `signal` and `onProgress`.
  const begin = async () => {
    await renderScreen(Sender);
    jest.useFakeTimers();
    // User events wait between their steps, so they have to advance the fake clock themselves or
    // the press would hang.
    const user = userEvent.setup({advanceTimers: jest.advanceTimersByTime});
    await user.press(screen.getByRole('button', {name: 'Send'}));
    await pass(1000);
    expect(localFiles.upload).toHaveBeenCalledTimes(1);
    return jest.mocked(localFiles.upload).mock.calls[0]![0];
  };

  it('aborts the upload after a minute without trying the fallback', async () => {
    jest.mocked(localFiles.upload).mockImplementation(() => new Promise(() => undefined));
    const {signal} = await begin();
    // The idle check runs every 5 seconds and gives up at the 12th tick without progress, 60
    // seconds after the start.
    await pass(MINUTE);
    expect(signal?.aborted).toBe(true);
    expect(localFiles.read).not.toHaveBeenCalled();
    expect(onError).toHaveBeenCalledWith(expect.any(Error), 'fetching-local-file-and-upload');
    expect(screen.getByText('Idle')).toBeOnTheScreen();
  });

  it('aborts the fallback after a minute, too', async () => {
    // An error status isn't a stall, so the fallback is tried.
    jest.mocked(localFiles.upload).mockResolvedValue(500);
    const answer = globalThis.fetch;
    // `fetch` starts to hang only when the fallback reads the file, so that the requests before it
    // are still answered.
    jest.mocked(localFiles.read).mockImplementation(async () => {
      globalThis.fetch = () => new Promise(() => undefined);
      return bytes;
    });
    await begin();
    await pass(MINUTE);
    globalThis.fetch = answer;
    expect(onError).toHaveBeenCalledWith(expect.any(Error), 'uploading');
  });

  it('waits as long as the upload makes progress', async () => {
    let end = (_status: number) => {};
    jest.mocked(localFiles.upload).mockImplementation(() => new Promise(resolve => (end = resolve)));
    const {onProgress} = await begin();
    // Each round lasts 55 seconds, or 11 idle ticks, and the progress then resets the count before
    // the 12th. The upload thus outlives the one-minute limit many times over.
    for (let minutes = 0; minutes < 10; minutes++) {
      await pass(MINUTE - 5000);
      onProgress?.();
    }
    expect(onError).not.toHaveBeenCalled();
    end(200);
    await pass(1000);
    expect(screen.getByText('Idle')).toBeOnTheScreen();
  });
});

it('reports no upload error after logout', async () => {
  let fail = (_error: Error) => {};
  jest.mocked(localFiles.upload).mockImplementation(() => new Promise((_resolve, reject) => (fail = reject)));
  // Makes the fallback fail as well; otherwise the upload could still succeed.
  jest.mocked(localFiles.read).mockRejectedValue(new Error('No such file'));
  await renderScreen(Sender);
  await send();
  await waitFor(() => expect(localFiles.upload).toHaveBeenCalled());
  // The user logs out while the upload is pending, and its failure arrives afterwards.
  setCurrentLogin(null);
  await act(async () => fail(new Error('Broken')));
  // Waiting for the end of the upload first gives the checks below their meaning: an error would
  // have been reported by now.
  expect(await screen.findByText('Idle')).toBeOnTheScreen();
  expect(screen.queryByText(/Error while uploading/)).toBeNull();
  for (const callback of [captureException, onError, onCompleted]) expect(callback).not.toHaveBeenCalled();
});

describe('progress pictures', () => {
  // The order of the keys is the order of the questions that the result has to keep.
  const pictures: Record<string, PickedMedia> = {front: photo, side: {...photo, uri: 'file:///side.jpg'}};

  function Form({onDone}: {onDone: (outcome: unknown) => void}) {
    const {uploadProgressPictures} = useProgressPicturesUpload();
    // `onDone` receives the result or the error, so one mock covers both outcomes.
    return <Button text="Send" onPress={() => void uploadProgressPictures(pictures).then(onDone, onDone)} />;
  }

  it('returns the file ids in the order of the questions', async () => {
    const onDone = jest.fn();
    await renderScreen(() => <Form onDone={onDone} />);
    await send();
    await waitFor(() => expect(onDone).toHaveBeenCalled());
    expect(onDone).toHaveBeenCalledWith([
      {questionId: 'front', fileId: expect.any(String)},
      {questionId: 'side', fileId: expect.any(String)},
    ]);
  });

  it('rejects as soon as one upload fails', async () => {
    jest.mocked(localFiles.read).mockRejectedValue(new Error('No such file'));
    let endOther = (_status: number) => {};
    const other = new Promise<number>(resolve => (endOther = resolve));
    // The side picture fails at once, as its fallback can't read the file either, while the front
    // picture stays pending.
    jest.mocked(localFiles.upload).mockImplementation(async ({uri}) => (uri.includes('side') ? 500 : other));
    const onDone = jest.fn();
    await renderScreen(() => <Form onDone={onDone} />);
    await send();
    // The front picture hasn't ended yet, which shows that the rejection doesn't wait for it.
    await waitFor(() => expect(onDone).toHaveBeenCalledWith(new Error('No such file')));
    // Ends the pending upload within `act`, so that its state updates happen before the test is
    // over.
    await act(async () => endOther(500));
  });
});
