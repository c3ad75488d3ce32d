/*
 * Drives the note list and the editor as rendered screens on a demo backend and compares what is
 * shown with what was stored. `createClient` returns an object that belongs to the backend's
 * store, so tests read it to see what was saved and change it to act as a colleague. A fault with
 * a message rejects a mutation before anything is stored, whereas status 500 lets the change
 * through and loses the response. Drafts are kept in the key-value store, so unmounting and
 * calling `open` again on the same backend stands for a restart of the app.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {keyValueStore} from '@/platform/keyValueStore';
import type {AppStack} from '@/shared/navigation';
import {createDemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {ClientNotes} from './ClientNotes';
import {useClientNotesScreens} from './screens';
import {sortNotes} from './sortNotes';

const Stack = createStack();

// Drafts outlive a rendered screen, so one that a test leaves behind would be restored in the next
// test's editor.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

/** A client with three notes: one pinned, one edited, and one that mentions the coach. */
function createClient() {
  const backend = createDemoBackend();
  const {clients} = backend.store();
  const client = clients.find(({notes}) => notes.length === 3)!;
  return {backend, client, others: clients.filter(one => one !== client)};
}

/**
 * Can be called a second time with the same backend after `screen.unmount()`. Stored notes and the
 * draft are then still there, but the component state is gone.
 */
async function open({backend, client}: Pick<ReturnType<typeof createClient>, 'backend' | 'client'>) {
  const Notes = () => <ClientNotes profileId={client.id} />;
  function Screens() {
    const noteScreens = useClientNotesScreens({Stack: Stack as unknown as AppStack});
    return (
      <Stack.Navigator>
        <Stack.Screen name="Notes" component={Notes} />
        {noteScreens}
      </Stack.Navigator>
    );
  }
  await renderScreen(Screens, {backend, account: 'coach@demo.test'});
}

const findField = () => screen.findByLabelText('Note');
/**
 * Judges by the text field alone, so it also works while other parts of the editor are changing.
 */
const isEditorOpen = () => screen.queryByLabelText('Note') !== null;
const choose = async (...categories: string[]) => {
  await press(/^Category/);
  for (const name of categories) await userEvent.press(await screen.findByRole('checkbox', {name}));
};
/**
 * The index counts the menu buttons as they are rendered. Index 2 belongs to the note that
 * mentions the coach.
 */
const openMenu = async (index: number) =>
  userEvent.press((await screen.findAllByRole('button', {name: 'Note actions'}))[index]!);

it('sorts pinned notes first, by the time they were pinned, then the others by age', () => {
  const note = (createdAt: string, pinnedAt: string | null = null) => ({createdAt, pinnedAt});
  // The note pinned in 2026-04 comes before the one pinned in 2026-05, although it was created
  // later (2026-04 against 2026-02). The two without a pin follow by creation: 2025-01, then
  // 2026-03.
  const notes = [note('2026-03'), note('2025-01'), note('2026-02', '2026-05'), note('2026-04', '2026-04')];
  expect(sortNotes(notes).map(({createdAt}) => createdAt)).toEqual(['2026-04', '2026-02', '2025-01', '2026-03']);
});

describe('note list', () => {
  it('shows an error, not "No notes yet", when loading fails', async () => {
    const {backend, client} = createClient();
    // The fault applies to one request only, so "Try again" gets the real list.
    backend.faults.add({match: 'ClientNotes_ProfileNotes', message: 'broken', times: 1});
    await open({backend, client});
    expect(await screen.findByRole('button', {name: 'Try again'})).toBeVisible();
    expect(screen.queryByText('No notes yet')).toBeNull();
    await press('Try again');
    expect(await screen.findByText(/knee injury/)).toBeVisible();
  });

  // The two flags are for the "Resolve" button on the card and "Mark as resolved" in the menu. An
  // archived mention loses the first but keeps the second.
  it.each([
    ['open', {}, true, true],
    ['resolved', {resolvedAt: '2026-01-01'}, false, false],
    ['archived', {archivedAt: '2026-01-01'}, false, true],
  ])('offers the right actions for a mention that is %s', async (_, state, onCard, inMenu) => {
    const {backend, client} = createClient();
    Object.assign(client.mentions[0]!, state);
    await open({backend, client});
    await openMenu(2);
    // Waits until the menu is open. Otherwise the checks for missing entries would pass simply
    // because nothing is shown yet.
    await screen.findByText('Edit');
    expect(screen.queryByText('Mark as resolved') !== null).toBe(inMenu);
    expect(screen.queryByText('Resolve') !== null).toBe(onCard);
  });

  it('resolves mentions, pins a note once despite a lost response, and deletes notes', async () => {
    const {backend, client} = createClient();
    await open({backend, client});
    await press('Resolve');
    await waitFor(() => expect(screen.queryByText('Resolve')).toBeNull());
    expect(client.mentions[0]!.resolvedAt).toBeTruthy();

    // The pin is stored although the request seems to fail. Sending a bare toggle again would
    // remove it.
    backend.faults.add({match: 'ClientNotes_TogglePinNote', status: 500, times: 1});
    await openMenu(2);
    await press('Pin');
    // The menu is opened anew on each try, because its label changes only once the list knows
    // about the pin.
    await waitFor(async () => {
      await openMenu(2);
      expect(screen.getByText('Unpin')).toBeVisible();
    });
    expect(screen.queryByText('Error toggling pin')).toBeNull();

    await press('Delete');
    await waitFor(() => expect(screen.queryByText(/fourth session/)).toBeNull());
    expect(client.notes).toHaveLength(2);
  });

  it('keeps a note pinned if a colleague has just pinned it', async () => {
    const {backend, client} = createClient();
    await open({backend, client});
    await openMenu(2);
    // Changes the store behind the app's back: the list still offers "Pin" for a note that is
    // already pinned. A blind toggle would unpin it, which the last check of this test would
    // notice.
    for (const note of client.notes) note.pinnedAt = new Date().toISOString();
    await press('Pin');
    await waitFor(async () => {
      await openMenu(2);
      expect(screen.getByText('Unpin')).toBeVisible();
    });
    expect(client.notes.every(({pinnedAt}) => pinnedAt)).toBe(true);
  });
});

describe('new note', () => {
  it('stays in the editor after a failure and is saved once despite a lost response', async () => {
    const {backend, client} = createClient();
    const sanna = backend.store().team.find(({firstName}) => firstName === 'Sanna')!;
    await open({backend, client});
    await press('Add note');
    expect(await screen.findByRole('button', {name: 'Add'})).toBeDisabled();
    // Text that consists of spaces only counts as empty, so the button stays disabled.
    fireEvent.changeText(await findField(), '  ');
    expect(screen.getByRole('button', {name: 'Add'})).toBeDisabled();
    fireEvent.changeText(await findField(), 'Ask @sa');
    await press('Sanna');

    // This failure stores nothing, which is why the client still has three notes afterwards.
    backend.faults.add({match: 'CreateNoteMutation', message: 'broken', times: 1});
    await press('Add');
    expect(await screen.findByText('Failed to create note')).toBeVisible();
    expect(client.notes).toHaveLength(3);

    // This request succeeds, but neither the response nor the check for the note gets through.
    backend.faults.add({match: 'CreateNoteMutation', status: 500, times: 1});
    // If this check got through, it would find the stored note and the editor would close without
    // a third tap.
    backend.faults.add({match: 'ClientNotes_ProfileNotes', status: 500, times: 1});
    await press('Add');
    expect(await screen.findByText('Failed to create note')).toBeVisible();
    // No fault is left now. The note is recognized by the text sent before, so the count ends at
    // four, not five.
    await press('Add');
    await waitFor(() => expect(isEditorOpen()).toBe(false));
    // The backend puts a new note first. The picked name is stored as markup with the colleague's
    // ID, followed by a space.
    expect(client.notes.map(({content}) => content)).toEqual([
      `Ask {@}[Sanna](${sanna.id}) `,
      ...client.notes.slice(1).map(({content}) => content),
    ]);
    expect(client.notes).toHaveLength(4);
  });

  it('retries only the category that failed to save', async () => {
    const {backend, client} = createClient();
    await open({backend, client});
    await press('Add note');
    fireEvent.changeText(await findField(), 'Sleeps badly');
    await choose('Training', 'Membership');
    expect(screen.getByRole('button', {name: 'Category, Training, Membership'})).toBeTruthy();
    // Both categories are sent, but only one request fails. The other category is stored, so the
    // next "Add" has just one left to send.
    backend.faults.add({match: 'CreateNoteCategoryMutation', message: 'broken', times: 1});
    await press('Add');
    expect(await screen.findByText(/error occurred while saving note category/)).toBeVisible();
    await press('Add');
    await waitFor(() => expect(isEditorOpen()).toBe(false));
    expect(client.notes).toHaveLength(4);
    // Sorted because the category that failed is stored after the other one, whichever it was.
    expect(client.notes[0]!.categories?.map(({category}) => category).sort()).toEqual(['membership', 'training']);
    expect(await screen.findByText('Sleeps badly')).toBeVisible();
  });

  it('is saved once if the editor is closed and reopened during the save', async () => {
    const {backend, client} = createClient();
    await open({backend, client});
    await press('Add note');
    fireEvent.changeText(await findField(), 'Sleeps badly');
    await choose('Training');
    // The delay keeps the request running while the editor is closed and opened again.
    backend.faults.add({match: 'CreateNoteMutation', delay: 2000, times: 1});
    await press('Add');
    await act(async () => navigationRef.goBack());
    // Leaving during a save asks for no confirmation, since the text is already on its way.
    expect(screen.queryByText('Discard')).toBeNull();
    await press('Add note');
    expect(await findField()).toHaveDisplayValue('Sleeps badly');
    // A second tap on the same draft must join or recognize the first save instead of creating
    // another note.
    fireEvent.press(screen.getByRole('button', {name: 'Add'}));
    await waitFor(() => expect(isEditorOpen()).toBe(false));
    expect(client.notes).toHaveLength(4);
    expect(client.notes[0]!.categories).toMatchObject([{category: 'training'}]);
    // The note can reach the list through the cache update as well as through a refetch, and must
    // still be shown once.
    expect(await screen.findAllByText('Sleeps badly')).toHaveLength(1);
  });

  it('offers no mentions during the save, because they would be lost', async () => {
    await open(createClient());
    await press('Add note');
    fireEvent.changeText(await findField(), 'Ask @sa');
    await screen.findByText('Sanna');
    // Holds the request back until `release` is called, so the next check is sure to happen during
    // the save. The suggestion was visible just before, so its absence means something.
    const release = holdRequest('CreateNoteMutation');
    await press('Add');
    expect(screen.queryByText('Sanna')).toBeNull();
    release();
    await waitFor(() => expect(isEditorOpen()).toBe(false));
  });

  // The editor looks for an earlier save both when it is mounted and when a retry is triggered.
  // Each row sets off one of these.
  it.each<[string, (client: ReturnType<typeof createClient>) => Promise<void>]>([
    ['the network returns', async () => act(triggerRetry)],
    [
      'the app restarts',
      async client => {
        screen.unmount();
        await open(client);
        await press('Add note');
      },
    ],
  ])('closes the editor if a note whose response was lost is found when %s', async (_, checkAgain) => {
    const {backend, client, others} = createClient();
    await open({backend, client});
    await press('Add note');
    fireEvent.changeText(await findField(), 'Sleeps badly');
    await choose('Training');
    // The note is stored, but neither the response nor the check for it gets through.
    backend.faults.add({match: 'CreateNoteMutation', status: 500, times: 1});
    // Without `times`, the fault lasts until `clear` is called, so no check can find the note too
    // early.
    backend.faults.add({match: 'ClientNotes_ProfileNotes', status: 500});
    await press('Add');
    expect(await screen.findByText('Failed to create note')).toBeVisible();
    backend.faults.clear();
    await checkAgain({backend, client, others});
    await waitFor(() => expect(isEditorOpen()).toBe(false));
    expect(screen.queryByText('Failed to create note')).toBeNull();
    expect(client.notes).toHaveLength(4);
    // The first attempt failed before it got to the categories, so this one was sent only after
    // the note had been found.
    expect(client.notes[0]!.categories).toMatchObject([{category: 'training'}]);

    // The user writes the same text again on purpose.
    await press('Add note');
    // The finished save must leave no trace of its text. If it still counted as sent, the
    // identical second note would be taken for the first one and never be created.
    expect(await findField()).toHaveDisplayValue('');
    fireEvent.changeText(await findField(), 'Sleeps badly');
    await press('Add');
    await waitFor(() => expect(isEditorOpen()).toBe(false));
    expect(client.notes).toHaveLength(5);
  });

  it('isn’t overwritten by the next one if it was discarded after a lost response', async () => {
    const {backend, client} = createClient();
    await open({backend, client});
    await press('Add note');
    fireEvent.changeText(await findField(), 'Sleeps badly');
    backend.faults.add({match: 'CreateNoteMutation', status: 500, times: 1});
    backend.faults.add({match: 'ClientNotes_ProfileNotes', status: 500, times: 1});
    await press('Add');
    expect(await screen.findByText('Failed to create note')).toBeVisible();
    // Discarding must also forget that "Sleeps badly" was sent. Otherwise the next save would find
    // that note, see different text and overwrite it with "Likes to swim".
    await act(async () => navigationRef.goBack());
    await press('Discard');
    await press('Add note');
    fireEvent.changeText(await findField(), 'Likes to swim');
    await press('Add');
    await waitFor(() => expect(isEditorOpen()).toBe(false));
    expect(client.notes.map(({content}) => content).slice(0, 2)).toEqual(['Likes to swim', 'Sleeps badly']);
  });

  it('is restored after a restart, only for the same client, until it is discarded', async () => {
    const {backend, client, others} = createClient();
    await open({backend, client});
    await press('Add note');
    fireEvent.changeText(await findField(), 'Half a thought');

    // A different profile ID gives the editor a different screen and a different draft, so its
    // field starts empty while the first text stays stored.
    const other = {name: 'Add note', profileId: others[0]!.id};
    await act(async () => navigationRef.navigate('NoteScreen', other));
    await waitFor(() => expect(screen.getByLabelText('Note')).toHaveDisplayValue(''));
    screen.unmount();

    await open({backend, client});
    await press('Add note');
    expect(await findField()).toHaveDisplayValue('Half a thought');
    await act(async () => navigationRef.goBack());
    await press('Discard');
    await press('Add note');
    expect(await findField()).toHaveDisplayValue('');
  });
});

describe('note that a colleague changes during editing', () => {
  const typed = 'Knee hurts. No running.';
  const colleagues = 'ALLERGIC TO NUTS';

  // When both texts are kept, the colleague's comes first, then a blank line, then the coach's
  // own.
  it.each([
    ['both texts', 'Keep both', `${colleagues}\n\n${typed}`],
    ['the coach’s own text', 'Keep my text', typed],
  ])('keeps %s if the coach chooses to', async (_, choice, kept) => {
    const {backend, client} = createClient();
    const note = client.notes[2]!;
    await open({backend, client});
    await userEvent.press(await screen.findByText(/fourth session/));
    fireEvent.changeText(await findField(), typed);
    // The change happens after the editor was opened, so only the comparison with the server
    // during the save can reveal it.
    note.content = colleagues;
    await press('Save');
    expect(await screen.findByText(colleagues)).toBeVisible();
    // The first "Save" must not have written anything. It stays disabled until the coach has
    // picked one of the texts.
    expect(note.content).toBe(colleagues);
    expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();
    await press(choice);
    await press('Save');
    await waitFor(() => expect(isEditorOpen()).toBe(false));
    expect(note.content).toBe(kept);
  });

  it('is shown next to the restored draft after a restart', async () => {
    const {backend, client} = createClient();
    const note = client.notes[2]!;
    await open({backend, client});
    await userEvent.press(await screen.findByText(/fourth session/));
    fireEvent.changeText(await findField(), typed);
    screen.unmount();
    // The colleague's change comes while the app is closed. The conflict must show as soon as the
    // editor opens, because the draft remembers which stored text it was based on.
    note.content = colleagues;

    await open({backend, client});
    await userEvent.press(await screen.findByText(colleagues));
    expect(await findField()).toHaveDisplayValue(typed);
    // The field now equals the stored text, so nothing is left to resolve and the other choices
    // disappear.
    await press('Keep the other text');
    expect(await findField()).toHaveDisplayValue(colleagues);
    expect(screen.queryByText('Keep both')).toBeNull();
  });
});

it('creates a new note if a colleague has deleted the edited one', async () => {
  const {backend, client} = createClient();
  await open({backend, client});
  await userEvent.press(await screen.findByText(/fourth session/));
  fireEvent.changeText(await findField(), 'Knee hurts. No running.');
  // Removes the last note, the one being edited. Two remain, and the save brings the count back to
  // three. With no note found under the ID, the text is created instead of updated.
  client.notes.pop();
  await press('Save');
  await waitFor(() => expect(isEditorOpen()).toBe(false));
  expect(client.notes).toHaveLength(3);
  expect(await screen.findByText('Knee hurts. No running.')).toBeVisible();
});

it('keeps mentions when a note is edited and saves only new categories', async () => {
  const {backend, client} = createClient();
  const addressed = client.notes[2]!;
  const {content} = addressed;
  // One category is stored beforehand. The test picks it again along with a new one, and it must
  // not be saved twice.
  addressed.categories = [{id: 'known', noteId: addressed.id, category: 'other'}];
  await open({backend, client});
  await userEvent.press(await screen.findByText(/fourth session/));
  expect(await findField()).toHaveTextContent(/^@Elin/);
  await choose('Other', 'Progress');
  fireEvent.changeText(await findField(), `@Elin${content!.split(')')[1]} Yes.`);
  await press('Save');
  await waitFor(() => expect(isEditorOpen()).toBe(false));
  expect(addressed.content).toBe(`${content} Yes.`);
  expect(addressed.categories.map(({category}) => category)).toEqual(['other', 'progress']);
});
