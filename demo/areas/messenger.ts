/*
 * Holds each client's chat with the coach, newest message first, along with suggested messages.
 * createMessengerRecords seeds both, and send adds new messages, also for the lessons area.
 * isFromCoach says who wrote a message and context.client tells which side is asking; the rules
 * for unread and deleted messages compare the two. Reading, archiving and reacting change the
 * stored message in place. For the timeline, events merges messages with tracked activities and
 * page cuts the result.
 */
import {clientById, find, ofClient, refuse} from '../access';
import type {Area} from '../area';
import type {DemoContext} from '../context';
import {idOf, newId} from '../ids';
import {voiceNote} from '../media';
import {dayOf, daysAgo, minutesAgo, newestFirst, now, time} from '../moments';
import type {Newcomer} from '../people';
import {picture} from '../pictures';
import type {ChatAiSuggestion, ClientEvent, Message, Resolvers, TrackingActivityLog} from '../resolverTypes.generated';
import type {Client} from '../store';

import type {LessonRecords} from './lessons';

export interface MessengerRecords {
  /** Newest first */
  messages: Message[];
  suggestions: ChatAiSuggestion[];
}

/**
 * A seed message in short form. The fields in more are applied last and override the defaults, as
 * the lesson link does with the type.
 */
interface Line {
  from: 'coach' | 'client';
  at: string;
  text: string;
  more?: Partial<Message>;
}

/**
 * Needs the client's lesson records first, because one seeded message links to a lesson.
 */
export function createMessengerRecords(
  {key, firstName, lastName, coach, hasUnread, week}: Newcomer,
  {lessons}: LessonRecords,
): MessengerRecords {
  const sender = (isFromCoach: boolean) =>
    isFromCoach
      ? {createdByName: coach.settings?.displayName, createdByAvatar: coach.avatar}
      : {createdByName: `${firstName} ${lastName}`, createdByAvatar: picture('person', firstName)};
  const welcome = `Welcome, ${firstName}! Your first training plan is in the app. Shall we start gently this week?`;
  // Must stay oldest first, since the last line is the one that may be left unread.
  const history: Line[] = [
    {from: 'coach', at: daysAgo(33, '09:02'), text: welcome},
    {from: 'client', at: daysAgo(33, '12:40'), text: 'Yes please! I have not lifted anything since the summer 😅'},
    {
      from: 'coach',
      at: daysAgo(33, '13:05'),
      text: 'Perfect time to start, then. Leave two repetitions in the tank in every set.',
    },
    {
      from: 'client',
      at: daysAgo(21, '19:31'),
      text: 'Lower body done. Is this depth okay?',
      more: {attachments: [picture('workout', 'my squat')], reaction: '💪', reactionReadAt: daysAgo(20)},
    },
    {from: 'coach', at: daysAgo(20, '08:15'), text: 'Looks solid. Push the knees out a little more on the way up.'},
    {
      from: 'coach',
      at: daysAgo(12, '08:00'),
      text: 'This one fits what we talked about.',
      more: {type: 'lessonLink', linkedObject: {...lessons[4]!, __typename: 'ClientLesson'}},
    },
    {from: 'client', at: daysAgo(5, '21:10'), text: 'Slept seven and a half hours, three nights in a row!'},
    {from: 'coach', at: daysAgo(4, '07:55'), text: '', more: {attachments: [voiceNote(daysAgo(4, '07:55'))]}},
    {from: 'client', at: daysAgo(1, '18:58'), text: 'Third session this week is in the book. The circuit was brutal.'},
    {
      from: 'coach',
      at: minutesAgo(95),
      text: 'And you finished it! I raised the squats by 2.5 kg for next time. How are your legs today?',
    },
  ];
  // A client in week 1 has no past to show, so the chat holds just the welcome.
  const lines: Line[] = week === 1 ? [{from: 'coach', at: minutesAgo(95), text: welcome}] : history;
  // With hasUnread, the last line alone gets no readAt; the others count as read when sent. Both
  // seeds end with a message from the coach, so it is unread for the client.
  const messages = lines.map(({from, at, text, more}, index): Message => ({
    id: idOf(`message ${key} ${index}`),
    type: 'custom',
    body: text,
    isFromCoach: from === 'coach',
    createdAt: at,
    ...sender(from === 'coach'),
    readAt: hasUnread && index === lines.length - 1 ? null : at,
    attachments: [],
    ...more,
  }));
  // Sorting has to wait until the positions have set the ids and the unread message.
  return {
    messages: messages.sort(newestFirst(({createdAt}) => createdAt)),
    suggestions: [
      {
        id: idOf(`suggestion ${key}`),
        category: 'checkIn',
        options: [
          {
            digest: 'Three sessions done, weight down 0.5 kg, sleep better than last week.',
            summary: 'A strong week.',
            talkingPoints: ['Praise the circuit', 'Ask about weekend dinners'],
            message: `Great week, ${firstName}! What helped you most?`,
          },
        ],
      },
    ],
  };
}

/** Activities of one day count as one event when they are bundled. */
function events(client: Client, bundle: boolean): ClientEvent[] {
  const log = (activity: TrackingActivityLog) => ({...activity, __typename: 'TrackingActivityLog' as const});
  // Groups by calendar day; an activity without a date falls on today.
  const days = new Map<string, TrackingActivityLog[]>();
  for (const activity of client.activities) {
    const day = dayOf(activity.createdAt ?? now());
    days.set(day, [...(days.get(day) ?? []), activity]);
  }
  // A day with a single activity stays a plain log. With 3 activities on one day and 1 on another,
  // bundling gives 2 events instead of 4, one with a count of 3. A bundle takes its date from the
  // day's first activity in stored order.
  const activities = [...days.values()].flatMap((ofDay): ClientEvent[] =>
    bundle && ofDay.length > 1
      ? [
          {
            __typename: 'TrackingActivityLogBundle',
            id: idOf(`bundle ${ofDay[0]!.id}`),
            createdAt: ofDay[0]!.createdAt,
            count: ofDay.length,
          },
        ]
      : ofDay.map(log),
  );
  const messages = client.messages.map(message => ({...message, __typename: 'Message' as const}));
  return [...messages, ...activities].sort(newestFirst(({createdAt}) => createdAt));
}

/**
 * The cursor is a node's id. With 45 nodes and after naming the one at index 19, start is 20, the
 * page holds 20 to 39, and 40 < 45 means more follow. An unknown cursor gives -1 + 1 = 0, the
 * first page again.
 */
export const page = <Node extends {id: string}>(nodes: Node[], first?: number | null, after?: string | null) => {
  const start = after ? nodes.findIndex(({id}) => id === after) + 1 : 0;
  const shown = nodes.slice(start, start + (first ?? 20));
  return {
    total: nodes.length,
    pageInfo: {
      hasNextPage: start + shown.length < nodes.length,
      startCursor: shown[0]?.id,
      endCursor: shown.at(-1)?.id,
    },
    edges: shown.map(node => ({node})),
  };
};
/**
 * A message is unread for the side that did not write it: a client counts the coach's messages,
 * the coach the client's. Archived ones don't count.
 */
const isUnreadFor = (context: DemoContext) => (message: Message) =>
  message.isFromCoach === !!context.client && !message.readAt && !message.archivedAt;

/**
 * A client reaches just their own messages, a coach those of the coach's own clients. Callers
 * change the returned message in place.
 */
function readableMessage(context: DemoContext, id: string) {
  const clients = context.client
    ? [context.client]
    : context.store.clients.filter(({coachId}) => coachId === context.coachId);
  return find(
    clients.flatMap(({messages}) => messages),
    id,
    'message',
  );
}

/**
 * Stores the message without checking its text or the chat setting; messageSend does that before
 * it calls.
 */
export function send(context: DemoContext, client: Client, message: Partial<Message>) {
  const {account, store} = context;
  // Compares objects, not ids, so a client who writes must be passed as the very object in the
  // context. Otherwise the message counts as the coach's.
  const isFromCoach = client !== context.client;
  const sent: Message = {
    id: newId(),
    type: 'custom',
    body: '',
    isFromCoach,
    createdAt: now(),
    createdByName: `${account?.firstName} ${account?.lastName}`,
    createdByAvatar: isFromCoach ? store.coaches.find(({id}) => id === client.coachId)?.avatar : client.profile.avatar,
    readAt: null,
    attachments: [],
    ...message,
  };
  // Goes to the front, as conversationUnread takes the first match for the latest.
  client.messages.unshift(sent);
  return sent;
}

const resolvers: Resolvers = {
  Client: {
    events: ({id}, {first, after, filters, bundleTrackingEvents}, context) => {
      const client = clientById(context, id);
      // With a kind given, an event needs an attachment of that kind, so bundles drop out.
      // Filtering before paging keeps the total in line with what is shown.
      const kind = filters?.attachmentFileKind;
      const all = events(client, !!bundleTrackingEvents).filter(
        event => !kind || ('attachments' in event && event.attachments?.some(file => file.kind === kind)),
      );
      return page(all, first, after);
    },
    messages: ({id}, {first, includeArchived, isRead, isFromCoach, sortOrder}, context) => {
      // A filter that is left out or null lets everything through; archived messages are hidden
      // just when includeArchived is false.
      const messages = clientById(context, id).messages.filter(
        message =>
          (includeArchived !== false || !message.archivedAt) &&
          (typeof isRead !== 'boolean' || !!message.readAt === isRead) &&
          (typeof isFromCoach !== 'boolean' || message.isFromCoach === isFromCoach),
      );
      // reverse works in place, but on the new array made by filter, so the stored list keeps its
      // order.
      return page(sortOrder === 'ASC' ? messages.reverse() : messages, first);
    },
  },
  Profile: {
    messages: ofClient(({messages}, {limit}) => messages.slice(0, limit ?? undefined)),
    hasMessages: ofClient(({messages}) => messages.length > 0),
    hasUnreadMessageReaction: ofClient(({messages}) =>
      messages.some(({isFromCoach, reaction, reactionReadAt}) => !isFromCoach && reaction && !reactionReadAt),
    ),
    unreadMessageCount: ofClient((client, _, context) => client.messages.filter(isUnreadFor(context)).length),
    hasBeenActive: ofClient(({period}) => time(period.startAt) < Date.now()),
    chatAISuggestions: ofClient(({suggestions}) => suggestions),
  },
  Mutation: {
    messageSend: (_, {input: {profileId, body, attachmentSecret}}, context) => {
      const attachments = attachmentSecret ? [context.store.uploadedFile(attachmentSecret)] : [];
      if (!body?.trim() && attachments.length === 0) refuse('A message needs a text or an attachment');
      const client = clientById(context, profileId);
      // An explicit false closes the chat, for the coach too; a missing setting leaves it open.
      if (client.profile.settings?.chatEnabled === false) refuse('The chat is closed', 'FORBIDDEN');
      return {message: send(context, client, {body: body ?? '', attachments})};
    },
    messageArchive: (_, {messageId}, context) => {
      const message = readableMessage(context, messageId);
      // Equal values mean that the other side wrote it: both true for a client on a coach's
      // message, both false for a coach on a client's.
      if (message.isFromCoach === !!context.client) refuse('Only the sender can delete a message', 'FORBIDDEN');
      return {message: Object.assign(message, {archivedAt: now()})};
    },
    messageReact: (_, {input: {messageId, reaction}}, context) => {
      // Clearing reactionReadAt makes a changed reaction unread again. Leaving out the reaction
      // takes the old one away.
      Object.assign(readableMessage(context, messageId), {reaction: reaction ?? null, reactionReadAt: null});
      return true;
    },
    messagesRead: (_, {profileId}, context) => {
      const client = clientById(context, profileId);
      // Collected before readAt is set, since the filter would find nothing afterwards. The answer
      // holds the messages that were just read.
      const messages = client.messages.filter(isUnreadFor(context));
      for (const message of messages) message.readAt = now();
      // A reaction seen before keeps its first time.
      for (const message of client.messages) if (message.reaction) message.reactionReadAt ??= now();
      return {messages};
    },
    messagesUnread: (_, {messageId}, context) => {
      const message = readableMessage(context, messageId);
      const client = context.store.clients.find(({messages}) => messages.includes(message));
      // Takes this message and later ones from the same side. With client messages at 9, 10 and
      // 11, choosing 10 resets 10 and 11.
      const messages = (client?.messages ?? []).filter(
        one => one.isFromCoach === message.isFromCoach && time(one.createdAt) >= time(message.createdAt),
      );
      for (const one of messages) one.readAt = null;
      return {messages};
    },
    conversationUnread: (_, {profileId}, context) => {
      // The list is newest first, so this is the client's latest message.
      const message =
        clientById(context, profileId).messages.find(({isFromCoach}) => !isFromCoach) ??
        refuse('No message to mark', 'NOT_FOUND');
      return {message: Object.assign(message, {readAt: null})};
    },
    // Leaving out the rating clears an earlier one.
    chatAISuggestionRate: (_, {input: {suggestionId, rating}}, {store}) =>
      Object.assign(
        find(
          store.clients.flatMap(({suggestions}) => suggestions),
          suggestionId,
          'suggestion',
        ),
        {rating: rating ?? null},
      ),
    chatAISuggestionDismiss: (_, {input: {suggestionId}}, {store}) => {
      // An unknown id leaves the lists as they were and still answers true.
      for (const client of store.clients) client.suggestions = client.suggestions.filter(({id}) => id !== suggestionId);
      return true;
    },
    chatAISuggestionRegenerate: (_, {input: {suggestionId}}, {store}) => {
      const client =
        store.clients.find(({suggestions}) => suggestions.some(({id}) => id === suggestionId)) ??
        refuse('No such suggestion', 'NOT_FOUND');
      // The fresh id means the old one no longer finds anything. Digest, summary and talking
      // points stay; just the message is reworded.
      client.suggestions = client.suggestions.map(one => ({
        ...one,
        id: newId(),
        options: one.options?.map(option => ({
          ...option,
          message: `${client.profile.firstName}, what are you most proud of this week?`,
        })),
      }));
      return {profile: client.profile};
    },
  },
};

export const messenger: Area = {resolvers, shows: []};
