import {captureException} from '@sentry/react-native';
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {localFiles} from '@/platform/localFiles';
import type {FileUpload} from '@/platform/localFiles.types';
import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import type {PickedMedia} from './pickedMedia';
import {useProgressPicturesUpload} from './useProgressPicturesUpload';
import {useUpload} from './useUpload';

jest.mock('@/platform/localFiles', () => ({localFiles: {upload: jest.fn(), read: jest.fn()}}));

const photo = {uri: 'file:///cache/IMG_1.JPG', type: 'image', previewUrl: ''} as const;
const bytes = new TextEncoder().encode('a photo');
const onCompleted = jest.fn();
const onError = jest.fn();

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

/** The phone's own upload, as the fetch of the tests' backend. */
async function sendByPhone({url, contentType}: FileUpload) {
  const {status} = await fetch(url, {method: 'PUT', headers: {'Content-Type': contentType}, body: bytes});
  return status;
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(localFiles.upload).mockImplementation(sendByPhone);
  jest.mocked(localFiles.read).mockResolvedValue(bytes);
});

const send = () => userEvent.press(screen.getByRole('button', {name: 'Send'}));

async function uploadedType(backend: ReturnType<typeof createDemoBackend>) {
  await waitFor(() => expect(onCompleted).toHaveBeenCalled());
  const [{response}] = onCompleted.mock.calls[0] as [{response: {fileUploadComplete: {id: string}}}];
  return backend.store().uploadedContent(response.fileUploadComplete.id)?.type;
}

it('sends a file in three steps', async () => {
  const {backend} = await renderScreen(Sender);
  await send();
  expect(await uploadedType(backend)).toBe('image/JPG');
  expect(await screen.findByText('Idle')).toBeOnTheScreen();
  expect(localFiles.read).not.toHaveBeenCalled();
});

it('takes the second way when the first was answered with an error, and nobody hears of it', async () => {
  const {backend} = await renderScreen(Sender);
  backend.faults.add({match: '/uploads/', status: 503, times: 1});
  await send();
  expect(await uploadedType(backend)).toBe('image/JPG');
  expect(captureException).not.toHaveBeenCalled();
});

it.each([
  ['the address can’t be had', 'UseUpload_UploadStart', 'startUpload'],
  ['both ways are refused', '/uploads/', 'uploading'],
  ['the end isn’t confirmed', 'UseUpload_UploadEnd', 'endUpload'],
])('tells the user, the sender and support when %s', async (_name, match, step) => {
  const {backend} = await renderScreen(Sender);
  backend.faults.add(match === '/uploads/' ? {match, status: 500} : {match, message: 'Out of order'});
  await send();
  expect(await screen.findByText(/Error while uploading.* event-id/)).toBeOnTheScreen();
  expect(captureException).toHaveBeenCalledWith(expect.any(Error), {tags: {module: 'useUpload', step}});
  expect(onError).toHaveBeenCalledWith(expect.any(Error), step);
  expect(onCompleted).not.toHaveBeenCalled();
});

describe('progress pictures', () => {
  const pictures: Record<string, PickedMedia> = {front: photo, side: {...photo, uri: 'file:///side.jpg'}};

  function Form({onDone}: {onDone: (outcome: unknown) => void}) {
    const {uploadProgressPictures} = useProgressPicturesUpload();
    return <Button text="Send" onPress={() => void uploadProgressPictures(pictures).then(onDone, onDone)} />;
  }

  it('come back as file ids in the order of their questions', async () => {
    const onDone = jest.fn();
    await renderScreen(() => <Form onDone={onDone} />);
    await send();
    await waitFor(() => expect(onDone).toHaveBeenCalled());
    expect(onDone).toHaveBeenCalledWith([
      {questionId: 'front', fileId: expect.any(String)},
      {questionId: 'side', fileId: expect.any(String)},
    ]);
  });

  it('fail as a whole with the first that fails', async () => {
    jest.mocked(localFiles.read).mockRejectedValue(new Error('No such file'));
    jest
      .mocked(localFiles.upload)
      .mockImplementation(async upload => (upload.uri.includes('side') ? 500 : new Promise(() => undefined)));
    const onDone = jest.fn();
    await renderScreen(() => <Form onDone={onDone} />);
    await send();
    await waitFor(() => expect(onDone).toHaveBeenCalledWith(new Error('No such file')));
  });
});
