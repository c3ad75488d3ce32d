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

const tell = jest.spyOn(Toast, 'show').mockReturnValue('');
jest.spyOn(console, 'warn').mockReturnValue();
beforeEach(() => tell.mockClear());

/** The server knows `stored` when it is asked. */
function setUp(reaction: string | null, stored: string | null = null) {
  const cache = createGraphQLCache();
  const message = {__typename: 'Message' as const, id: 'one', reactionReadAt: null, isFromCoach: true};
  const entry = {id: cache.identify(message), fragment: MessageReaction_MessageFragmentDoc};
  const bring = (known: string | null) => cache.writeFragment({...entry, data: {...message, reaction: known}});
  bring(reaction);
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
    bring,
    react: (emoji: string | null) => reactToMessage({client, profileId: 'maja'}, 'one', emoji),
    getShown: () => cache.readFragment({...entry, optimistic: true})?.reaction,
  };
}

it('takes a reaction back that is given again', async () => {
  const {sent, react, getShown} = setUp('👍');
  const reacting = react('👍');
  expect(getShown()).toBeNull();
  expect(sent[0]!.reaction).toBeNull();
  sent[0]!.arrive();
  await reacting;
  expect(getShown()).toBeNull();
});

it('brings the one before back when it is refused, and says so', async () => {
  const {sent, react, getShown} = setUp('👍');
  const reacting = react('😂');
  expect(getShown()).toBe('😂');
  sent[0]!.refuse();
  await reacting;
  expect(getShown()).toBe('👍');
  expect(tell).toHaveBeenCalledTimes(1);
});

it.each([
  ['has arrived', '😂', '😂', 0],
  ['hasn’t', null, '👍', 1],
])('looks when the answer is lost: it %s', async (_case, stored, shown, toasts) => {
  const {sent, react, getShown} = setUp('👍', stored);
  const reacting = react('😂');
  sent[0]!.loseResponse();
  await Promise.resolve();
  expect(getShown()).toBe('😂');
  await reacting;
  expect(getShown()).toBe(shown);
  expect(tell).toHaveBeenCalledTimes(toasts);
});

it('keeps the newest when an earlier one fails, and says nothing', async () => {
  const {sent, react, getShown} = setUp(null);
  const first = react('👍');
  const second = react('💪');
  sent[0]!.refuse();
  await first;
  expect(getShown()).toBe('💪');
  sent[1]!.arrive();
  await second;
  expect(getShown()).toBe('💪');
  expect(tell).not.toHaveBeenCalled();
});

it('outlasts an answer that was asked for before', async () => {
  const {sent, bring, react, getShown} = setUp(null);
  const reacting = react('🙏');
  bring(null);
  sent[0]!.arrive();
  await reacting;
  expect(getShown()).toBe('🙏');
});
