/*
 * Covers chat messages at two levels. The menu tests render only the `useMessageMenu` hook with
 * fake contexts, and check which actions each kind of user gets and what they call. The remaining
 * tests render whole chat screens against a demo backend, whose stored messages and faults they
 * change before rendering. They check how a PDF with a blocked URL is handled, and how message
 * bodies and times are displayed.
 */
import {renderHook, screen, userEvent, waitFor} from '@testing-library/react-native';
import {setStringAsync} from 'expo-clipboard';
import type {ReactNode} from 'react';

import {FileKind} from '@/api/schemaTypes.generated';
import {ProfileContext} from '@/core/profile/ProfileProvider';
import {DEFAULT_PROFILE} from '@/core/profile/profileRecord';
import {createDemoBackend} from '@demo/backend';
import {now} from '@demo/dates';
import {document} from '@demo/media';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ChatConversationScreen} from '../conversation/ChatConversationScreen';
import {ChatScreen} from '../conversation/ChatScreen';
import type {ChatMessage} from '../model/chatItem.types';
import {type Conversation, ConversationContext} from '../model/ConversationContext';
import {useMessageMenu} from './useMessageMenu';

// Replaces the native clipboard, so the copy action can be checked by its call.
jest.mock('expo-clipboard', () => ({setStringAsync: jest.fn().mockResolvedValue(true)}));

describe('message menu', () => {
  // Only the two functions that the menu actions call are provided, hence the cast.
  const conversation = {archiveMessage: jest.fn(), markMessageUnread: jest.fn()} as unknown as Conversation;
  const photo = [{kind: FileKind.Image}] as ChatMessage['attachments'];

  interface Case {
    isCoach?: boolean;
    isOwn?: boolean;
    isReadOnly?: boolean;
    canMarkMessagesAsUnread?: boolean;
    attachments?: ChatMessage['attachments'];
  }

  // Whatever isn't destructured ends up in `permissions`, which here is just
  // `canMarkMessagesAsUnread`. It is true unless a case overrides it.
  function getMenu({isCoach = false, isOwn = false, isReadOnly = false, attachments = [], ...permissions}: Case) {
    const profile = {
      ...DEFAULT_PROFILE,
      permissions: {canMarkMessagesAsUnread: true, ...permissions},
      loaded: true,
      refetch: jest.fn(),
    };
    const wrapper = ({children}: {children: ReactNode}) => (
      <ProfileContext value={profile}>
        <ConversationContext value={{...conversation, isCoach, isReadOnly}}>{children}</ConversationContext>
      </ProfileContext>
    );
    const message = {id: 'one', body: 'Hi', attachments} as ChatMessage;
    return renderHook(() => useMessageMenu({message, isOwn}), {wrapper}).result.current;
  }

  it.each<[string, Case, string[]]>([
    ['a client’s own text', {isOwn: true}, ['Copy']],
    ['a client’s own photo', {isOwn: true, attachments: photo}, ['Delete', 'Copy']],
    ['a client’s own photo in a read-only chat', {isOwn: true, attachments: photo, isReadOnly: true}, ['Copy']],
    ['the coach’s text, for a client', {}, ['Copy']],
    ['a coach’s own text', {isCoach: true, isOwn: true}, ['Delete', 'Copy']],
    ['a client’s message, for the coach', {isCoach: true, attachments: photo}, ['Mark as unread', 'Copy']],
    [
      'a client’s message, for a coach who can’t mark it as unread',
      {isCoach: true, canMarkMessagesAsUnread: false},
      ['Copy'],
    ],
  ])('shows the actions for %s', (_case, options, rows) => {
    expect(getMenu(options).map(({text}) => text)).toEqual(rows);
  });

  it('marks, deletes and copies the message', () => {
    // Two menus are needed, because no single one has all the actions. The first marks the message
    // as unread and copies it, the second deletes and copies it. Deleting calls `archiveMessage`.
    for (const {onPress} of [...getMenu({isCoach: true}), ...getMenu({isCoach: true, isOwn: true})]) onPress?.();
    expect(conversation.markMessageUnread).toHaveBeenCalledWith('one');
    expect(conversation.archiveMessage).toHaveBeenCalledWith('one');
    expect(setStringAsync).toHaveBeenCalledWith('Hi');
  });
});

describe('PDF with a blocked URL', () => {
  // Without `times`, the fault isn't limited to a number of requests. With 1, only the first
  // request for the file gets a 403 and the next one succeeds.
  async function openConversation(name: string, times?: number) {
    const backend = createDemoBackend();
    const client = backend.store().clients[0]!;
    const message = {
      ...client.messages[0]!,
      id: 'new',
      createdAt: now(),
      body: 'The plan',
      attachments: [document(`${name}.pdf`)],
    };
    // The tests keep a reference to this stored object, and later read `archivedAt` from it to see
    // whether the message was deleted.
    client.messages.unshift(message);
    backend.faults.add({match: `/files/document.${name}`, status: 403, times});
    await renderScreen(ChatConversationScreen, {backend, account: 'coach@demo.test', params: {profileId: client.id}});
    expect(await screen.findByText(`${name}.pdf`)).toBeVisible();
    return {backend, message};
  }

  it('keeps the message if only the URL has expired', async () => {
    const {backend, message} = await openConversation('Plan', 1);
    // The list becomes empty once the single fault has been used up, which proves that the blocked
    // request took place.
    await waitFor(() => expect(backend.faults.list).toHaveLength(0));
    // A deletion that should not happen can't be waited for, so allow it some time to show up
    // before checking.
    await waitMs(300);
    expect(message.archivedAt).toBeUndefined();
    expect(screen.getByText('Plan.pdf')).toBeVisible();
  });

  it('deletes the message if a new URL is blocked too', async () => {
    const {message} = await openConversation('Trojan');
    // The server's copy is checked first, then the screen, which may update later.
    await waitFor(() => expect(message.archivedAt).toBeDefined());
    await waitFor(() => expect(screen.queryByText('Trojan.pdf')).toBeNull());
  });
});

it('renders HTML only in reminders, and shows the time of a tapped message', async () => {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  // Each message is copied from the newest one and put in front of it, so the reminder, written
  // last, comes first.
  const write = (id: string, body: string, type: 'custom' | 'measurementReminder') =>
    client.messages.unshift({...client.messages[0]!, id, body, type, createdAt: now()});
  write('first', 'Hello', 'custom');
  write('typed', '<p>Typed</p>', 'custom');
  write('reminder', '<p>Your <b>check-in</b></p>', 'measurementReminder');
  await renderScreen(ChatScreen, {backend});
  // The word is found on its own only if the `<b>` tag was rendered as formatting.
  expect(await screen.findByText('check-in')).toBeVisible();
  // Some times may be visible already, so compare with this count instead of expecting exactly
  // one.
  const times = screen.getAllByText(/^Today .* - Elin Dahl$/).length;
  // Finding the text with its tags also proves that HTML typed by a person is shown literally.
  await userEvent.press(screen.getByText('<p>Typed</p>'));
  expect(screen.getAllByText(/^Today .* - Elin Dahl$/)).toHaveLength(times + 1);
});
