import {useQuery} from '@apollo/client/react';
import {screen, waitFor} from '@testing-library/react-native';

import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {getPostVariables, GROUP_POST_DETAILS_QUERY} from '../comments/commentLists';
import {GroupInfoScreen} from './GroupInfoScreen';
import {GroupInvitationScreen} from './GroupInvitationScreen';
import {usePostPin} from './usePostPin';

const failure = 'An error occurred. Please try again.';
const coach = 'coach@demo.test';

beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation());

describe('pinning', () => {
  /** The latest post, and the one that is pinned in the sample data. */
  async function showTwoPosts() {
    const backend = createDemoBackend();
    const [group] = backend.store().groups;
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
    await renderScreen(Posts, {backend, account: coach});
    await screen.findByText('old: pinned');
    return {backend, getPinned: () => posts.map(({pinnedAt}) => Boolean(pinnedAt))};
  }

  it('asks before it replaces a pin, and the old post is free wherever it is shown', async () => {
    const {getPinned} = await showTwoPosts();
    await press('Pin new');
    await press('Cancel');
    expect(getPinned()).toEqual([false, true]);
    await press('Pin new');
    await press('Confirm');
    expect(await screen.findByText('Post pinned')).toBeOnTheScreen();
    expect(await screen.findByText('old: free')).toBeOnTheScreen();
    expect(screen.getByText('new: pinned')).toBeOnTheScreen();
    expect(getPinned()).toEqual([true, false]);
  });

  it('replaces nothing when it can’t learn what is pinned, and believes no lost answer', async () => {
    const {backend, getPinned} = await showTwoPosts();
    backend.faults.add({match: 'usePinPost_PinnedPost', message: 'broken', times: 1});
    await press('Pin new');
    expect(await screen.findByText(failure)).toBeOnTheScreen();
    expect(getPinned()).toEqual([false, true]);

    backend.faults.add({match: 'usePinPost_UnpinPost', status: 0, times: 1});
    await press('Unpin old');
    expect(await screen.findByText('Post unpinned')).toBeOnTheScreen();
    expect(await screen.findByText('old: free')).toBeOnTheScreen();
    await press('Pin new');
    expect(await screen.findByText('Post pinned')).toBeOnTheScreen();
  });
});

it.each([
  [coach, /^\d+ members$/, 0],
  ['client@demo.test', 'Members', 1],
])('shows %s the active members alone', async (account, heading, buttons) => {
  const backend = createDemoBackend();
  const group = backend.store().groups[0]!;
  const invited = group.members[2]!;
  invited.status = 'invited';
  await renderScreen(GroupInfoScreen, {backend, account, params: {clientGroupId: group.id}});
  expect(await screen.findByText(heading)).toBeOnTheScreen();
  expect(screen.queryByText(invited.name!)).toBeNull();
  expect(screen.queryAllByRole('button', {name: 'Leave group'})).toHaveLength(buttons);
});

it('leaves a group after a question, and says so when that fails', async () => {
  const backend = createDemoBackend();
  const group = backend.store().groups[0]!;
  const getStatus = () => group.members[1]!.status;
  backend.faults.add({match: 'GroupInfoScreenLeaveButton_LeaveGroup', message: 'refused', times: 1});
  await renderScreen(GroupInfoScreen, {backend, params: {clientGroupId: group.id}});
  const leave = async () => {
    await press('Leave group');
    await press('Leave');
  };
  await leave();
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  expect(getStatus()).toBe('active');
  backend.faults.add({match: 'GroupInfoScreenLeaveButton_LeaveGroup', status: 0, times: 1});
  await leave();
  expect(await screen.findByText('You left the group')).toBeOnTheScreen();
  expect(getStatus()).toBe('inactive');
});

it('accepts an invitation and opens the group; a refusal leaves it open for another try', async () => {
  const backend = createDemoBackend();
  const {id, name} = backend.store().groups[1]!;
  backend.faults.add({match: 'GroupInvitationScreen_AcceptGroupInvitation', message: 'refused', times: 1});
  const params = {clientGroupId: id, groupName: name};
  await renderScreen(GroupInvitationScreen, {backend, params, leadsTo: ['GroupFeedScreen']});
  await press('Accept invitation');
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  await press('Accept invitation');
  await waitFor(() => expect(screen.getByText(/^GroupFeedScreen \{/)).toBeOnTheScreen());
});
