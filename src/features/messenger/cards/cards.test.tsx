/*
 * Tests the cards through the complete chat screens, with a demo backend in place of the server.
 * The offer tests first reduce one client's conversation to a single offer, then render it as the
 * client or, with a coach account, as the coach.
 */
import {screen, userEvent} from '@testing-library/react-native';

import {browser} from '@/platform/browser';
import {createDemoBackend} from '@demo/backend';
import {now} from '@demo/dates';
import {renderScreen} from '@testing/renderScreen';

import {ChatConversationScreen} from '../conversation/ChatConversationScreen';
import {ChatScreen} from '../conversation/ChatScreen';

/**
 * Replaces the platform call beneath the link helper, so the app's own handling of links still
 * runs. The spy is shared, so it is cleared before each test; otherwise an earlier call would
 * break `not.toHaveBeenCalled`.
 */
const open = jest.spyOn(browser, 'openWithSystem').mockResolvedValue();
jest.spyOn(console, 'warn').mockReturnValue();
beforeEach(() => open.mockClear());

function writeOffer(link: string) {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  const offer = client.messages.find(({type}) => type === 'newOffer')!;
  const linkedObject = {...offer.linkedObject!, __typename: 'WebLink' as const, link};
  // With the offer as the only message, and no activities, `findByRole` finds one button; it
  // throws if several match.
  client.messages = [{...offer, id: 'offer', createdAt: now(), linkedObject}];
  client.activities = [];
  return {backend, client};
}

it('opens an offer in the browser', async () => {
  const {backend} = writeOffer('https://shop.test/summer');
  await renderScreen(ChatScreen, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'New Offer'}));
  expect(open).toHaveBeenCalledWith('https://shop.test/summer');
});

it('shows an error for an unsafe offer link', async () => {
  const {backend} = writeOffer('javascript:alert(1)');
  await renderScreen(ChatScreen, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'New Offer'}));
  expect(await screen.findByText('Cannot open link')).toBeVisible();
  expect(open).not.toHaveBeenCalled();
});

it('hides the number of activities if it fails to load', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'ChatList_Events', field: 'node.count'});
  await renderScreen(ChatScreen, {backend});
  // The demo conversation may contain several bundles, so the first match is enough.
  expect((await screen.findAllByRole('button', {name: 'Activities'}))[0]).toBeVisible();
  expect(screen.queryByText(/activities logged/)).toBeNull();
});

it('shows the coach that an offer was sent, without a button to open it', async () => {
  const {backend, client} = writeOffer('https://shop.test/summer');
  await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
  expect(await screen.findByText('Offer sent')).toBeVisible();
  expect(screen.queryByRole('button', {name: 'New Offer'})).toBeNull();
});
