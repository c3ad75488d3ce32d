/*
 * Tests reacting to a message with a cache and a fake client. Each mutation waits in `sent` until
 * the test lets it arrive, refuses it or loses its response, so the tests control the order in
 * which requests end. They check the reaction as the user would see it, optimistic layers
 * included, and count the error toasts.
 */
import type {ApolloClient} from '@apollo/client';

import {MessageReaction_MessageFragmentDoc} from '@/api/operations/messenger/ChatListItem.generated';
import {createGraphQLCache} from '@/core/graphql/cache';
import {Toast} from '@/ui';

import {reactToMessage} from './reactToMessage';

interface Sent {
  reaction: string | null;
  arrive: () => void;
  refuse: () => void;
  loseResponse: () => void;
}

const showToast = jest.spyOn(Toast, 'show').mockReturnValue('');
jest.spyOn(console, 'warn').mockReturnValue();
// `mockClear` forgets earlier calls but keeps the return value. Without it, toasts would add up
// across tests.
beforeEach(() => showToast.mockClear());

/** `stored` is the reaction that the server returns. */
function setUp(reaction: string | null, stored: string | null = null) {
  const cache = createGraphQLCache();
  const message = {__typename: 'Message' as const, id: 'one', reactionReadAt: null, isFromCoach: true};
  const entry = {id: cache.identify(message), fragment: MessageReaction_MessageFragmentDoc};
  // Writes beneath the optimistic layers, as a server response would.
  const writeReaction = (known: string | null) => cache.writeFragment({...entry, data: {...message, reaction: known}});
  writeReaction(reaction);
  const sent: Sent[] = [];
  const mutate = ({variables}: {variables: {input: {reaction: string | null}}}) =>
    new Promise<void>((arrive, reject) => {
      sent.push({
        reaction: variables.input.reaction,
        arrive,
        refuse: () => reject(new Error('Refused')),
        loseResponse: () => reject(new TypeError('Network request failed')),
      });
    });
  const edges = [{node: {...message, reaction: stored}}];
  const query = async () => ({data: {node: {__typename: 'Client', events: {edges}}}});
  const client = {cache, mutate, query, readQuery: () => null} as unknown as ApolloClient;
  return {
    sent,
    writeReaction,
    react: (emoji: string | null) => reactToMessage({client, profileId: 'maja'}, 'one', emoji),
    getShown: () => cache.readFragment({...entry, optimistic: true})?.reaction,
  };
}

it('removes a reaction that is tapped again', async () => {
  const {sent, react, getShown} = setUp('👍');
  const reacting = react('👍');
  // `react` runs up to its first await before it returns, so the change shows without waiting for
  // the server.
  expect(getShown()).toBeNull();
  expect(sent[0]!.reaction).toBeNull();
  sent[0]!.arrive();
  await reacting;
  expect(getShown()).toBeNull();
});

it('restores the previous reaction and shows an error if the request fails', async () => {
  const {sent, react, getShown} = setUp('👍');
  const reacting = react('😂');
  expect(getShown()).toBe('😂');
  sent[0]!.refuse();
  await reacting;
  expect(getShown()).toBe('👍');
  expect(showToast).toHaveBeenCalledTimes(1);
});

it.each([
  ['was saved', '😂', '😂', 0],
  ['wasn’t saved', null, '👍', 1],
])('checks the server after a lost response: the reaction %s', async (_case, stored, shown, toasts) => {
  const {sent, react, getShown} = setUp('👍', stored);
  const reacting = react('😂');
  sent[0]!.loseResponse();
  // Gives the rejection a moment to be noticed. The new reaction must still show while the server
  // is being asked.
  await Promise.resolve();
  expect(getShown()).toBe('😂');
  await reacting;
  expect(getShown()).toBe(shown);
  expect(showToast).toHaveBeenCalledTimes(toasts);
});

it('keeps the latest reaction if an earlier request fails', async () => {
  const {sent, react, getShown} = setUp(null);
  const first = react('👍');
  const second = react('💪');
  // The second request is now the latest for this message, so the failure of the first removes
  // only its own layer and shows no toast.
  sent[0]!.refuse();
  await first;
  expect(getShown()).toBe('💪');
  sent[1]!.arrive();
  await second;
  expect(getShown()).toBe('💪');
  expect(showToast).not.toHaveBeenCalled();
});

it('keeps a new reaction when a stale response arrives', async () => {
  const {sent, writeReaction, react, getShown} = setUp(null);
  const reacting = react('🙏');
  // The stale value lands beneath the optimistic layer, which keeps covering it. On arrival, the
  // reaction is written to the cache itself before the layer is removed, so it stays visible.
  writeReaction(null);
  sent[0]!.arrive();
  await reacting;
  expect(getShown()).toBe('🙏');
});
