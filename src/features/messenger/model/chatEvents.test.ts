/*
 * Replays page responses and sent messages against a cache from `createGraphQLCache`, then checks
 * the merged list and the cursor paging would continue from. Pages are written with `writeQuery`
 * and sent messages go through `sendMessageUpdater`, so the order of steps stands for the order in
 * which responses arrive.
 */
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
/**
 * Same client, different filter: the cache has to keep this list apart from the unfiltered one.
 */
const videos = {...variables, filters: {attachmentFileKind: FileKind.Video}};

/** Higher numbers are newer. The number is also the cursor. */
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

/**
 * An empty page gets the cursor text "undefined", which `Number` later turns into NaN. That is the
 * expected end in the case with the first message ever.
 */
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

/**
 * `after` is the cursor the page was requested with. Without it, the step is a first page or a
 * refetch from the top.
 */
type Step = {page: number[]; after?: number; isLast?: boolean; ofVideos?: boolean} | {sent: number};

// A refetch is authoritative only for the range it covers. With 9, 8, 7 loaded, a response of 9, 7
// drops 8. With 90, 80, 60, 50 loaded, a response of 90, 80, 70 ends at 70, so 60 and 50 stay and
// paging still continues from 50.
it.each<[string, Step[], ids: number[], end: number]>([
  ['the second page follows the first', [{page: [9, 8]}, {page: [7, 6], after: 8}], [9, 8, 7, 6], 6],
  ['overlapping pages cause no duplicates', [{page: [9, 8]}, {page: [8, 7], after: 8}], [9, 8, 7], 7],
  [
    'new events come first, and paging continues from the end',
    [{page: [9, 8]}, {page: [7, 6], after: 8}, {page: [10, 9]}, {page: [5], after: 6}],
    [10, 9, 8, 7, 6, 5],
    5,
  ],
  ['a refetch without overlap restarts the list', [{page: [5, 4]}, {page: [9, 8]}], [9, 8], 8],
  ['a stale page is ignored after a restart', [{page: [5, 4]}, {page: [9, 8]}, {page: [3, 2], after: 4}], [9, 8], 8],
  ['deleted events are removed', [{page: [9, 8, 7]}, {page: [9, 7]}], [9, 7], 7],
  ['events after the last one are removed', [{page: [9, 8, 7]}, {page: [9, 8], isLast: true}], [9, 8], 8],
  [
    'a new id for the last event keeps older ones',
    [{page: [90, 80, 60, 50]}, {page: [90, 80, 70]}],
    [90, 80, 70, 60, 50],
    50,
  ],
  ['a sent message is added immediately', [{page: [8, 7]}, {sent: 9}], [9, 8, 7], 7],
  ['a sent message that was already refetched isn’t duplicated', [{page: [8]}, {page: [9, 8]}, {sent: 9}], [9, 8], 8], // prettier-ignore
  ['a stale refetch keeps a sent message', [{page: [8, 7]}, {sent: 9}, {page: [8, 7]}], [9, 8, 7], 7], // prettier-ignore
  [
    'a stale refetch keeps the first message ever',
    [{page: [], isLast: true}, {sent: 1}, {page: [], isLast: true}],
    [1],
    NaN,
  ],
  ['a refetch fills the gap before a sent message', [{page: [3, 2]}, {sent: 9}, {page: [9, 8, 7]}], [9, 8, 7], 7],
  ['each filter has its own list', [{page: [9, 8]}, {page: [5], ofVideos: true}, {sent: 10}], [10, 9, 8], 8],
])('merges events: %s', (_case, steps, ids, end) => {
  const cache = createGraphQLCache();
  for (const step of steps) {
    if ('sent' in step) {
      const data: ChatInputSharedMessageSendMutation = {
        messageSend: {__typename: 'MessageSendPayload', message: message(step.sent)},
      };
      // The number also sets `createdAt`, which decides the position: 9 goes before 8 and 7.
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
  // `toBe` treats NaN as equal to NaN. A missing client gives false, which fails for every
  // expected end.
  expect(node?.__typename === 'Client' && Number(node.events?.pageInfo.endCursor)).toBe(end);
  const ofVideos = cache.readQuery({query: ChatList_EventsDocument, variables: videos});
  // Only the filter case writes a video list. Sending 10 must leave it at 5 alone.
  if (ofVideos) expect(getChatEvents(ofVideos).map(({id}) => id)).toEqual(['5']);
});
