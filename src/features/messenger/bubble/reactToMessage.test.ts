import type {ApolloClient} from '@apollo/client';

import {MessageReaction_MessageFragmentDoc} from '@/api/operations/messenger/ChatListItem.generated';
import {createGraphQLCache} from '@/core/graphql/cache';
import {Toast} from '@/ui';

import {reactToMessage} from './reactToMessage';

interface Sent {
  reaction: string | null;
  arrive: () => void;
  fail: () => void;
}

const tell = jest.spyOn(Toast, 'show').mockReturnValue('');
jest.spyOn(console, 'warn').mockReturnValue();
beforeEach(() => tell.mockClear());

function setUp(reaction: string | null) {
  const cache = createGraphQLCache();
  const message = {__typename: 'Message' as const, id: 'one', reactionReadAt: null, isFromCoach: true};
  const entry = {id: cache.identify(message), fragment: MessageReaction_MessageFragmentDoc};
  const bring = (stored: string | null) => cache.writeFragment({...entry, data: {...message, reaction: stored}});
  bring(reaction);
  const sent: Sent[] = [];
  const mutate = ({variables}: {variables: {input: {reaction: string | null}}}) =>
    new Promise<void>((arrive, reject) => {
      sent.push({reaction: variables.input.reaction, arrive, fail: () => reject(new Error('No network'))});
    });
  const client = {cache, mutate} as unknown as ApolloClient;
  return {
    sent,
    bring,
    react: (emoji: string | null) => reactToMessage(client, 'one', emoji),
    getShown: () => cache.readFragment(entry)?.reaction,
  };
}

const settle = () => new Promise(resolve => setTimeout(resolve));

it('takes a reaction back that is given again', async () => {
  const {sent, react, getShown} = setUp('👍');
  const reacting = react('👍');
  expect(getShown()).toBeNull();
  expect(sent[0]!.reaction).toBeNull();
  sent[0]!.arrive();
  await reacting;
  expect(getShown()).toBeNull();
});

it('brings the one before back when it fails, and says so', async () => {
  const {sent, react, getShown} = setUp('👍');
  const reacting = react('😂');
  expect(getShown()).toBe('😂');
  sent[0]!.fail();
  await reacting;
  expect(getShown()).toBe('👍');
  expect(tell).toHaveBeenCalledTimes(1);
});

it('keeps the newest while an earlier one is slow, or fails', async () => {
  const {sent, react, getShown} = setUp(null);
  const reacting = react('👍');
  void react('😍');
  void react('💪');
  sent[0]!.fail();
  await settle();
  expect(getShown()).toBe('💪');
  expect(sent.map(({reaction}) => reaction)).toEqual(['👍', '💪']);
  sent[1]!.arrive();
  await reacting;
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
