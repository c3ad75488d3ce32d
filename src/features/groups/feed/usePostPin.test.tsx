/*
 * Drives the pin hook against a demo backend, using the first and the last post of its first
 * group. The tests compare two views of each result: the texts that the cached queries produce on
 * the screen, and the `pinnedAt` values in the backend's store. Faults limited to one request
 * stand for a failing query and a lost response, so the next attempt goes through again.
 */
import {useQuery} from '@apollo/client/react';
import {screen} from '@testing-library/react-native';

import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {getPostVariables, GROUP_POST_DETAILS_QUERY} from '../comments/commentLists';
import {usePostPin} from './usePostPin';

beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation());

/** Renders the latest post and the pinned one. */
async function showTwoPosts() {
  const backend = createDemoBackend();
  const [group] = backend.store().groups;
  // The last post must start out as the pinned one, or the wait for `old: pinned` below fails.
  const posts = [group!.posts[0]!, group!.posts.at(-1)!];
  const Post = ({id, name}: {id: string; name: string}) => {
    const {data} = useQuery(GROUP_POST_DETAILS_QUERY, {variables: getPostVariables(id)});
    const {pin, unpin} = usePostPin(group!.id);
    return (
      <>
        <Text>{`${name}: ${data?.clientGroupPost?.pinnedAt ? 'pinned' : 'free'}`}</Text>
        <Button text={`Pin ${name}`} onPress={() => void pin(id)} />
        <Button text={`Unpin ${name}`} onPress={() => void unpin(id)} />
      </>
    );
  };
  const Posts = () => posts.map(({id}, index) => <Post key={id} id={id} name={index ? 'old' : 'new'} />);
  await renderScreen(Posts, {backend, account: 'coach@demo.test'});
  await screen.findByText('old: pinned');
  // Reads the store on each call, so a test can compare before and after. The order is new, then
  // old.
  return {backend, getPinned: () => posts.map(({pinnedAt}) => Boolean(pinnedAt))};
}

it('asks before replacing the pinned post, and updates both posts', async () => {
  const {getPinned} = await showTwoPosts();
  await press('Pin new');
  await press('Cancel');
  // Cancelling the dialog must leave the server as it was.
  expect(getPinned()).toEqual([false, true]);
  await press('Pin new');
  await press('Confirm');
  expect(await screen.findByText('Post pinned')).toBeOnTheScreen();
  // The pin mutation names only the new post, so this text checks that the replaced post is
  // updated as well.
  expect(await screen.findByText('old: free')).toBeOnTheScreen();
  expect(screen.getByText('new: pinned')).toBeOnTheScreen();
  expect(getPinned()).toEqual([true, false]);
});

it('pins nothing if the current pin fails to load, and unpins despite a lost response', async () => {
  const {backend, getPinned} = await showTwoPosts();
  // This query runs before the dialog, so its failure ends the attempt before any mutation is
  // sent.
  backend.faults.add({match: 'usePinPost_PinnedPost', message: 'broken', times: 1});
  await press('Pin new');
  expect(await screen.findByText('An error occurred. Please try again.')).toBeOnTheScreen();
  expect(getPinned()).toEqual([false, true]);

  backend.faults.add({match: 'usePinPost_UnpinPost', status: 0, times: 1});
  await press('Unpin old');
  expect(await screen.findByText('Post unpinned')).toBeOnTheScreen();
  expect(await screen.findByText('old: free')).toBeOnTheScreen();
  // Nothing is pinned any more, so no dialog appears and no press on Confirm is needed.
  await press('Pin new');
  expect(await screen.findByText('Post pinned')).toBeOnTheScreen();
});
