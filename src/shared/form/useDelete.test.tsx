/*
 * Presses two buttons that call `useDelete` and checks what follows: the calls of `send`, the
 * title of the toast and the items that reach `onDeleted`. `Entries` connects the hook to the
 * shared mocks, whose answers are set before the render. The table pairs a server response with
 * what `isDeleted` finds afterwards. The last test leaves its requests open, so that only the
 * locks decide what is sent.
 */
import {CombinedGraphQLErrors} from '@apollo/client';
import {screen, userEvent} from '@testing-library/react-native';

import {Button, Text} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {useDelete} from './useDelete';

const send = jest.fn<Promise<unknown>, [{id: string}]>();
const isDeleted = jest.fn<Promise<boolean>, [{id: string}]>();
const onDeleted = jest.fn();
const lostResponse = new TypeError('Network request failed');
const refusal = new CombinedGraphQLErrors({errors: [{message: 'Forbidden'}]});
const notFound = new CombinedGraphQLErrors({errors: [{message: 'No such entry', extensions: {code: 'NOT_FOUND'}}]});

function Entries({hasDialog = true}) {
  const {remove} = useDelete({
    module: 'test',
    confirmation: hasDialog ? {title: 'Delete this entry?'} : undefined,
    send,
    isDeleted,
    deletedTitle: 'Entry deleted',
    onDeleted,
  });
  return ['a', 'b'].map(id => <Button key={id} text={id} onPress={() => remove({id})} />);
}

beforeEach(() => {
  jest.clearAllMocks();
  // `clearAllMocks` forgets calls but keeps implementations, so the answer from the previous table
  // row has to be set back here.
  isDeleted.mockResolvedValue(false);
});

it.each([
  ['returns true', {data: {entryDelete: true}}, false, 'Entry deleted'],
  // The server returns a plain `false` for deletions that it has made.
  ['returns a plain false', {data: {entryDelete: false}}, false, 'Entry deleted'],
  ['returns `success: false`', {data: {entryDelete: {success: false}}}, false, 'An error occurred'],
  ['deletes the item but the response is lost', lostResponse, true, 'Entry deleted'],
  ['never gets the request', lostResponse, false, 'An error occurred'],
  ['no longer has the item', notFound, true, 'Entry deleted'],
  ['returns another error for an item that is already deleted', refusal, true, 'Entry deleted'],
  ['returns “not found” but still lists the item', notFound, false, 'An error occurred'],
])('shows the right result if the server %s', async (_, response, isItemDeleted, title) => {
  send.mockImplementation(async () => {
    if (response instanceof Error) throw response;
    return response;
  });
  isDeleted.mockResolvedValue(isItemDeleted);
  await renderScreen(Entries);
  await userEvent.press(await screen.findByRole('button', {name: 'a'}));
  // The first press may only open the dialog. The request has to wait for the dialog's own button.
  expect(send).not.toHaveBeenCalled();
  await userEvent.press(await screen.findByRole('button', {name: 'Delete'}));
  expect(await screen.findByText(title)).toBeVisible();
  expect(onDeleted.mock.calls).toEqual(title === 'Entry deleted' ? [[{id: 'a'}]] : []);
});

it('deletes several items in parallel, each once, and without a dialog if no texts are given', async () => {
  // Never settles, so `a` is still being deleted at its second press and is skipped, while `b` has
  // its own lock: three presses, two calls.
  send.mockReturnValue(new Promise(() => undefined));
  await renderScreen(() => (
    <>
      <Text>Entries</Text>
      <Entries hasDialog={false} />
    </>
  ));
  for (const name of ['a', 'a', 'b']) await userEvent.press(await screen.findByRole('button', {name}));
  expect(send.mock.calls).toEqual([[{id: 'a'}], [{id: 'b'}]]);
});
