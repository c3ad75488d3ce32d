import {
  type ChatInputSharedMessageSendMutation,
  ChatList_EventsDocument,
  type ChatList_EventsQuery,
} from '@/api/operations/messenger/ChatList.generated';
import {FileKind} from '@/api/schemaTypes.generated';
import {createGraphQLCache} from '@/core/graphql/cache';

import {getChatEvents, getDefaultChatListQueryVariables, sendMessageUpdater} from './chatEvents';
import type {ChatMessage} from './chatItem.types';

const PROFILE = 'c';
const variables = getDefaultChatListQueryVariables(PROFILE);
const videos = {...variables, filters: {attachmentFileKind: FileKind.Video}};

/** The later one has the higher number, which is also its cursor. */
const message = (number: number): ChatMessage => ({
  __typename: 'Message',
  id: String(number),
  createdAt: new Date(number * 60_000).toISOString(),
  isFromCoach: true,
  body: `message ${number}`,
  readAt: null,
  createdByName: 'Anna',
  type: null,
  archivedAt: null,
  reaction: null,
  reactionReadAt: null,
  createdByAvatar: null,
  attachments: [],
  linkedObject: null,
});

const answer = (numbers: number[], hasNextPage = true): ChatList_EventsQuery => ({
  node: {
    __typename: 'Client',
    id: PROFILE,
    events: {
      __typename: 'ClientEventConnection',
      pageInfo: {
        __typename: 'PageInfo',
        hasNextPage,
        startCursor: String(numbers[0]),
        endCursor: String(numbers.at(-1)),
      },
      edges: numbers.map(number => ({__typename: 'ClientEventEdge', node: message(number)})),
    },
  },
});

type Step = {page: number[]; after?: number; isLast?: boolean; ofVideos?: boolean} | {sent: number};

it.each<[string, Step[], ids: number[], end: number]>([
  ['a later page follows the first', [{page: [9, 8]}, {page: [7, 6], after: 8}], [9, 8, 7, 6], 6],
  ['a page that has moved meanwhile repeats nothing', [{page: [9, 8]}, {page: [8, 7], after: 8}], [9, 8, 7], 7],
  [
    'news lie over what is loaded, and paging goes on from its end',
    [{page: [9, 8]}, {page: [7, 6], after: 8}, {page: [10, 9]}, {page: [5], after: 6}],
    [10, 9, 8, 7, 6, 5],
    5,
  ],
  ['after a long absence the list begins anew', [{page: [5, 4]}, {page: [9, 8]}], [9, 8], 8],
  ['a page of the list before leaves no gap', [{page: [5, 4]}, {page: [9, 8]}, {page: [3, 2], after: 4}], [9, 8], 8],
  ['what the server no longer has goes', [{page: [9, 8, 7]}, {page: [9, 7]}], [9, 7], 7],
  ['and so does what follows the last event', [{page: [9, 8, 7]}, {page: [9, 8], isLast: true}], [9, 8], 8],
  [
    'a last event under a new id doesn’t hide what follows',
    [{page: [90, 80, 60, 50]}, {page: [90, 80, 70]}],
    [90, 80, 70, 60, 50],
    50,
  ],
  ['a sent message comes first at once', [{page: [8, 7]}, {sent: 9}], [9, 8, 7], 7],
  ['a sent message that a refetch has brought before stands there once', [{page: [8]}, {page: [9, 8]}, {sent: 9}], [9, 8], 8], // prettier-ignore
  ['a refetch that was asked before the message came keeps it', [{page: [8, 7]}, {sent: 9}, {page: [8, 7]}], [9, 8, 7], 7], // prettier-ignore
  ['also the first message ever', [{page: [], isLast: true}, {sent: 1}, {page: [], isLast: true}], [1], NaN],
  ['a sent message doesn’t hide that others lie between', [{page: [3, 2]}, {sent: 9}, {page: [9, 8, 7]}], [9, 8, 7], 7],
  ['each filter has its own list', [{page: [9, 8]}, {page: [5], ofVideos: true}, {sent: 10}], [10, 9, 8], 8],
])('%s', (_case, steps, ids, end) => {
  const cache = createGraphQLCache();
  for (const step of steps) {
    if ('sent' in step) {
      const data: ChatInputSharedMessageSendMutation = {
        messageSend: {__typename: 'MessageSendPayload', message: message(step.sent)},
      };
      sendMessageUpdater(PROFILE)(cache, {data});
    } else {
      cache.writeQuery({
        query: ChatList_EventsDocument,
        variables: {...(step.ofVideos ? videos : variables), after: step.after ? String(step.after) : null},
        data: answer(step.page, !step.isLast),
      });
    }
  }
  const list = cache.readQuery({query: ChatList_EventsDocument, variables})!;
  expect(getChatEvents(list).map(({id}) => Number(id))).toEqual(ids);
  const {node} = list;
  expect(node?.__typename === 'Client' && Number(node.events?.pageInfo.endCursor)).toBe(end);
  const ofVideos = cache.readQuery({query: ChatList_EventsDocument, variables: videos});
  if (ofVideos) expect(getChatEvents(ofVideos).map(({id}) => id)).toEqual(['5']);
});
