import {CombinedGraphQLErrors} from '@apollo/client';
import {screen, userEvent} from '@testing-library/react-native';

import {Button, Text} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {useDelete} from './useDelete';

const send = jest.fn<Promise<unknown>, [{id: string}]>();
const isGone = jest.fn<Promise<boolean>, [{id: string}]>();
const onDeleted = jest.fn();
const lostResponse = new TypeError('Network request failed');
const refusal = new CombinedGraphQLErrors({errors: [{message: 'Forbidden'}]});
const notFound = new CombinedGraphQLErrors({errors: [{message: 'No such entry', extensions: {code: 'NOT_FOUND'}}]});

function Entries({isAsked = true}) {
  const {remove} = useDelete({
    module: 'test',
    question: isAsked ? {title: 'Delete this entry?'} : undefined,
    send,
    isGone,
    deletedTitle: 'Entry deleted',
    onDeleted,
  });
  return ['a', 'b'].map(id => <Button key={id} text={id} onPress={() => remove({id})} />);
}

beforeEach(() => {
  jest.clearAllMocks();
  isGone.mockResolvedValue(false);
});

it.each([
  ['done', {data: {entryDelete: true}}, false, 'Entry deleted'],
  // The server's bare answers say nothing.
  ['done with a bare answer', {data: {entryDelete: false}}, false, 'Entry deleted'],
  ['refused in a payload', {data: {entryDelete: {success: false}}}, false, 'An error occurred'],
  ['done without an answer', lostResponse, true, 'Entry deleted'],
  ['lost on its way', lostResponse, false, 'An error occurred'],
  ['made by somebody else before', notFound, true, 'Entry deleted'],
  ['made by somebody else, in the server’s own words', refusal, true, 'Entry deleted'],
  ['in vain', notFound, false, 'An error occurred'],
])('calls a deletion that was %s what it is', async (_, answer, isItGone, title) => {
  send.mockImplementation(async () => {
    if (answer instanceof Error) throw answer;
    return answer;
  });
  isGone.mockResolvedValue(isItGone);
  await renderScreen(Entries);
  await userEvent.press(await screen.findByRole('button', {name: 'a'}));
  expect(send).not.toHaveBeenCalled();
  await userEvent.press(await screen.findByRole('button', {name: 'Delete'}));
  expect(await screen.findByText(title)).toBeVisible();
  expect(onDeleted.mock.calls).toEqual(title === 'Entry deleted' ? [[{id: 'a'}]] : []);
});

it('deletes several side by side, each once, and asks nothing where there is no question', async () => {
  send.mockReturnValue(new Promise(() => undefined));
  await renderScreen(() => (
    <>
      <Text>Entries</Text>
      <Entries isAsked={false} />
    </>
  ));
  for (const name of ['a', 'a', 'b']) await userEvent.press(await screen.findByRole('button', {name}));
  expect(send.mock.calls).toEqual([[{id: 'a'}], [{id: 'b'}]]);
});
