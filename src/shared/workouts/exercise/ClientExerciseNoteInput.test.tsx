/*
 * Renders the note field on a small screen that can close and reopen it, with the demo backend as
 * the server. The tests type a note and then compare three places: the field, the notes on the
 * backend and the Apollo cache. `openNote` has to run first in a test, as it picks the exercise
 * and renders the screen, which in turn provides the shared `client`.
 */
import {type ApolloClient, gql, type TypedDocumentNode} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import {setCurrentLogin} from '@/core/graphql/currentLogin';
import {keyValueStore} from '@/platform/keyValueStore';
import {Button} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {ClientExerciseNoteInput} from './ClientExerciseNoteInput';

const NOTE: TypedDocumentNode<{__typename: 'Exercise'; clientPrivateNote: string | null}> = gql`
  fragment ExerciseNote on Exercise {
    clientPrivateNote
  }
`;

const getSquat = (backend: DemoBackend) => backend.store().exercises.find(({name}) => name === 'Back squat')!;
const getNotes = (backend: DemoBackend) => getDemoClient(backend).exerciseNotes;

describe('ClientExerciseNoteInput', () => {
  // Empties the device's store, so that a test can't pick up what an earlier one left there.
  beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
  let client: ApolloClient;
  let id: string;
  const noteInCache = () => client.cache.readFragment({id: `Exercise:${id}`, fragment: NOTE})?.clientPrivateNote;

  /** The field can be opened and closed. */
  function Notes() {
    // Hands the client of the rendered screen to the tests. It must be assigned before
    // `noteInCache` is called below.
    client = useApolloClient();
    const [isOpen, setIsOpen] = useState(true);
    return (
      <>
        <Button text={isOpen ? 'Close' : 'Open'} onPress={() => setIsOpen(!isOpen)} />
        {isOpen && <ClientExerciseNoteInput exerciseId={id} clientPrivateNote={noteInCache() ?? ''} />}
      </>
    );
  }

  const openNote = async () => {
    const backend = createDemoBackend();
    id = getSquat(backend).id;
    await renderScreen(Notes, {backend});
    // Only possible after rendering, when `client` is set. The field needs an entry in the cache,
    // even if it is null, because `cache.modify` skips fields that aren't stored.
    client.cache.writeFragment({
      id: `Exercise:${id}`,
      fragment: NOTE,
      data: {__typename: 'Exercise', clientPrivateNote: null},
    });
    return backend;
  };

  it('saves the trimmed note, even if the field has been closed', async () => {
    const backend = await openNote();
    await userEvent.type(screen.getByLabelText('Your note'), ' Feet wider ');
    await userEvent.press(screen.getByRole('button', {name: 'Close'}));
    await waitFor(() => expect(getNotes(backend)[id]).toBe('Feet wider'));
    // The cache keeps the text as it was typed.
    await waitFor(() => expect(noteInCache()).toBe(' Feet wider '));
  });

  it('retries a failed save when the field is opened again', async () => {
    const backend = await openNote();
    // Fails one request only, so the save after reopening succeeds.
    backend.faults.add({match: 'ClientExerciseNote_SaveClientNote', message: 'broken', times: 1});
    await userEvent.type(screen.getByLabelText('Your note'), 'Feet wider');
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    expect(screen.getByLabelText('Your note')).toHaveDisplayValue('Feet wider');

    await userEvent.press(screen.getByRole('button', {name: 'Close'}));
    await userEvent.press(screen.getByRole('button', {name: 'Open'}));
    // The cache still has no note at this point, so the text can only come from the kept draft.
    expect(screen.getByLabelText('Your note')).toHaveDisplayValue('Feet wider');
    expect(await screen.findByText('Saved')).toBeVisible();
    expect(getNotes(backend)[id]).toBe('Feet wider');
  });

  it('doesn’t save the note after a logout', async () => {
    const backend = await openNote();
    fireEvent.changeText(screen.getByLabelText('Your note'), 'Feet wider');
    await act(async () => setCurrentLogin(null));
    // The field calls `mutate` on this same client object, so the spy sees any save from here on.
    const send = jest.spyOn(client, 'mutate');
    // Waits in real time, as an immediate check would also pass if a save were merely scheduled.
    await act(async () => new Promise(resolve => setTimeout(resolve, 1200)));
    expect(send).not.toHaveBeenCalled();
    expect(getNotes(backend)[id]).not.toBe('Feet wider');
  });

  it('keeps text that is entered during a save', async () => {
    const backend = await openNote();
    const field = screen.getByLabelText('Your note');
    backend.faults.add({match: 'ClientExerciseNote_SaveClientNote', delay: 600, times: 1});
    fireEvent.changeText(field, 'Feet');
    // The list is empty once the delayed request has used up the fault. 'Feet' is then on its way,
    // and the next text is entered during that save.
    await waitFor(() => expect(backend.faults.list).toEqual([]));
    fireEvent.changeText(field, 'Feet wider');
    await waitFor(() => expect(getNotes(backend)[id]).toBe('Feet'));
    await press('Close');
    await press('Open');
    expect(screen.getByLabelText('Your note')).toHaveDisplayValue('Feet wider');
    await waitFor(() => expect(getNotes(backend)[id]).toBe('Feet wider'));
    // The saved note changed to 'Feet' while newer text was in the field. That was the client's
    // own save, so no choice between two versions may appear.
    expect(screen.queryByText('Keep both')).toBeNull();
  });
});
