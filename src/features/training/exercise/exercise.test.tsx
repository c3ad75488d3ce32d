import {type ApolloClient, gql, type TypedDocumentNode} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import {keyValueStore} from '@/platform/keyValueStore';
import {Button} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ClientExerciseNoteInput} from './ClientExerciseNoteInput';
import {ExerciseInfoScreen} from './ExerciseInfoScreen';
import {getExerciseInfoMedia} from './exerciseInfoMedia';

const file = (name: string, mimeType: string) => ({
  __typename: 'File' as const,
  id: name,
  mimeType,
  publicPath: name,
  posterThumbnailPath: `${name} poster`,
});
const picture = {...file('squat.jpg', 'image/jpeg'), thumbnailPath: 'small.jpg'};
const video = (...filesByKind: ReturnType<typeof file>[]) => ({
  __typename: 'Video' as never,
  id: 'video',
  convertedVersion: null,
  filesByKind,
});

it.each([
  ['nothing', {image: null, video: null}, {}],
  [
    'a video that plays, after one that does not',
    {image: null, video: video(file('a.mov', 'video/quicktime'), file('b.mp4', 'video/mp4'))},
    {videoUri: 'b.mp4', posterUri: 'b.mp4 poster'},
  ],
  [
    'a picture alone, as the video does not play',
    {image: picture, video: video(file('a.mov', 'video/quicktime'))},
    {posterUri: 'squat.jpg poster', pictureUri: 'squat.jpg'},
  ],
  [
    'a small picture',
    {image: {...picture, publicPath: null, posterThumbnailPath: null}, video: null},
    {pictureUri: 'small.jpg'},
  ],
])('shows of an exercise %s', (_, exercise, expected) => {
  expect(getExerciseInfoMedia(exercise as never)).toEqual(expected);
});

const NOTE: TypedDocumentNode<{__typename: 'Exercise'; clientPrivateNote: string | null}> = gql`
  fragment ExerciseNote on Exercise {
    clientPrivateNote
  }
`;

const squatOf = (backend: DemoBackend) => backend.store().exercises.find(({name}) => name === 'Back squat')!;
const notesOf = (backend: DemoBackend) => {
  const {accounts, clients} = backend.store();
  const account = accounts.find(({email}) => email === 'client@demo.test')!;
  return clients.find(({accountId}) => accountId === account.id)!.exerciseNotes;
};

describe('the screen', () => {
  const openSquat = (backend: DemoBackend) => {
    const {id, name, equipment, instructions} = squatOf(backend);
    const exercise = {id, name, equipment, instructions, image: null, video: null, clientPrivateNote: 'Rack height 11'};
    return renderScreen(ExerciseInfoScreen, {backend, params: {exercise, note: 'Slowly.'}});
  };

  it('has both notes, the equipment and the instructions', async () => {
    await openSquat(createDemoBackend());
    for (const text of ['Back squat', 'Barbell', 'Slowly.']) expect(screen.getByText(text)).toBeVisible();
    expect(screen.getByLabelText('Your note')).toHaveDisplayValue('Rack height 11');
    expect(await screen.findByText(/Brace, sit down/)).toBeVisible();
  });

  it('keeps the instructions back when the coach wants it so', async () => {
    const backend = createDemoBackend();
    for (const {settings} of backend.store().coaches) settings!.workoutInstructionsShown = false;
    await openSquat(backend);
    await expect(screen.findByText(/Brace, sit down/, {}, {timeout: 1000})).rejects.toThrow();
  });
});

describe('the note', () => {
  beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
  let client: ApolloClient;
  let id: string;
  const noteInCache = () => client.cache.readFragment({id: `Exercise:${id}`, fragment: NOTE})?.clientPrivateNote;

  /** The field, which opens and closes. */
  function Notes() {
    client = useApolloClient();
    const [isOpen, setIsOpen] = useState(true);
    return (
      <>
        <Button text={isOpen ? 'Close' : 'Open'} onPress={() => setIsOpen(!isOpen)} />
        {isOpen && <ClientExerciseNoteInput exerciseId={id} clientPrivateNote="" />}
      </>
    );
  }

  const openNote = async () => {
    const backend = createDemoBackend();
    id = squatOf(backend).id;
    await renderScreen(Notes, {backend});
    client.cache.writeFragment({
      id: `Exercise:${id}`,
      fragment: NOTE,
      data: {__typename: 'Exercise', clientPrivateNote: null},
    });
    return backend;
  };

  it('is saved without the blanks around it, also when the field has closed by then', async () => {
    const backend = await openNote();
    await userEvent.type(screen.getByLabelText('Your note'), ' Feet wider ');
    await userEvent.press(screen.getByRole('button', {name: 'Close'}));
    await waitFor(() => expect(notesOf(backend)[id]).toBe('Feet wider'), {timeout: 3000});
    // Other screens show what was typed.
    await waitFor(() => expect(noteInCache()).toBe(' Feet wider '));
  });

  it('is not lost without a network: the field that opens next sends it again', async () => {
    const backend = await openNote();
    backend.faults.add({match: 'ClientExerciseNote_SaveClientNote', message: 'broken', times: 1});
    await userEvent.type(screen.getByLabelText('Your note'), 'Feet wider');
    expect(await screen.findByText('Something went wrong', {}, {timeout: 3000})).toBeVisible();
    expect(screen.getByLabelText('Your note')).toHaveDisplayValue('Feet wider');

    await userEvent.press(screen.getByRole('button', {name: 'Close'}));
    await userEvent.press(screen.getByRole('button', {name: 'Open'}));
    expect(screen.getByLabelText('Your note')).toHaveDisplayValue('Feet wider');
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(notesOf(backend)[id]).toBe('Feet wider');
  });
});
