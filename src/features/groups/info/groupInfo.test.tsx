/*
 * Covers the group info and invitation screens against a demo backend: who sees what, opening a
 * chat, leaving and accepting. The tests change or read the backend's store directly, so they can
 * compare what the screen says with what the server holds. Each fault applies to one request,
 * which lets a test fail first and then repeat the same presses successfully.
 */
import {act, screen, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {GroupInfoScreen} from './GroupInfoScreen';
import {GroupInvitationScreen} from './GroupInvitationScreen';

/**
 * Both leaving and accepting report failures with this text.
 */
const failure = 'An error occurred. Please try again.';

// Keeps the warnings of the provoked failures out of the test output.
beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation());

// Each row has an account, its heading and its number of leave buttons. Coaches see a count and
// cannot leave, while clients see a plain heading and one button.
it.each([
  ['coach@demo.test', /^\d+ members$/, 0],
  ['client@demo.test', 'Members', 1],
])('shows %s only active members', async (account, heading, buttons) => {
  const backend = createDemoBackend();
  const group = backend.store().groups[0]!;
  const invited = group.members[2]!;
  // Has to happen before rendering, so that the first response already contains the changed
  // status.
  invited.status = 'invited';
  await renderScreen(GroupInfoScreen, {backend, account, params: {clientGroupId: group.id}});
  expect(await screen.findByText(heading)).toBeOnTheScreen();
  expect(screen.queryByText(invited.name!)).toBeNull();
  expect(screen.queryAllByRole('button', {name: 'Leave group'})).toHaveLength(buttons);
});

it('opens the chat with a member when a coach presses the row', async () => {
  const backend = createDemoBackend();
  const group = backend.store().groups[0]!;
  // Rows of members without a profile ID cannot be pressed, so pick one that has it.
  const {name, profileId} = group.members.find(member => member.profileId)!;
  await renderScreen(GroupInfoScreen, {
    backend,
    account: 'coach@demo.test',
    params: {clientGroupId: group.id},
    leadsTo: ['ChatConversationScreen'],
  });
  await press(new RegExp(name!));
  expect(await screen.findByText(`ChatConversationScreen ${JSON.stringify({profileId})}`)).toBeOnTheScreen();
});

it('leaves a group after confirmation, and shows an error if it fails', async () => {
  const backend = createDemoBackend();
  const group = backend.store().groups[0]!;
  // Looks up the status on each call, so the same helper serves before and after leaving.
  const getStatus = () => group.members[1]!.status;
  backend.faults.add({match: 'GroupInfoScreenLeaveButton_LeaveGroup', message: 'refused', times: 1});
  await renderScreen(GroupInfoScreen, {backend, params: {clientGroupId: group.id}});
  const leave = async () => {
    await press('Leave group');
    await press('Leave');
  };
  await leave();
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  // A refused mutation must leave the membership untouched, not just show an error.
  expect(getStatus()).toBe('active');
  // Here the response gets lost instead of being refused, and leaving still has to end in success.
  backend.faults.add({match: 'GroupInfoScreenLeaveButton_LeaveGroup', status: 0, times: 1});
  await leave();
  expect(await screen.findByText('You left the group')).toBeOnTheScreen();
  expect(getStatus()).toBe('inactive');
});

it('opens the group after accepting an invitation, or stays open if it fails', async () => {
  const backend = createDemoBackend();
  const {id, name} = backend.store().groups[1]!;
  backend.faults.add({match: 'GroupInvitationScreen_AcceptGroupInvitation', message: 'refused', times: 1});
  const params = {clientGroupId: id, groupName: name};
  const leadsTo = ['GroupPostScreen', 'ChatOverviewScreen', 'GroupFeedScreen'];
  await renderScreen(GroupInvitationScreen, {backend, params, leadsTo});
  // The screens that the invitation's notification opens.
  const routes = ['ScreenBelow', 'GroupPostScreen', 'ChatOverviewScreen', 'TestedScreen'].map(route => ({name: route}));
  // The reset needs a mounted navigator, so it follows the rendering. Index 3 puts the invitation
  // on top of the other three screens.
  act(() => navigationRef.reset({index: 3, routes}));
  await press('Accept invitation');
  expect(await screen.findByText(failure)).toBeOnTheScreen();
  // The fault is used up by the first attempt, so this one goes through.
  await press('Accept invitation');
  await waitFor(() => expect(screen.getByText(/^GroupFeedScreen \{/)).toBeOnTheScreen());
  act(() => navigationRef.goBack());
  // The chat overview and the invitation have closed, so the feed lies directly on
  // `GroupPostScreen`. That one stays because its route does not carry this group's ID.
  expect(navigationRef.getCurrentRoute()?.name).toBe('GroupPostScreen');
});
