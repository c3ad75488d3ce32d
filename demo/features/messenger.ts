import {clientById, coachAccountIds, findOrThrow, resolveFromClient, throwGraphQLError} from '../access';
import type {DemoContext} from '../context';
import {dayOf, daysAgo, minutesAgo, newestFirst, now, time} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, seededNumber, stableId} from '../ids';
import {document, exerciseVideo, voiceNote} from '../media';
import type {ClientSeed} from '../people';
import {imageFile} from '../pictures';
import type {ChatAiSuggestion, ClientEvent, Message, Resolvers, TrackingActivityLog} from '../resolverTypes.generated';
import type {Client, DemoStore} from '../store';

import type {LessonRecords} from './lessons';

export interface MessengerRecords {
  /** Newest first */
  messages: Message[];
  suggestions: ChatAiSuggestion[];
}

interface Line {
  from: 'coach' | 'client';
  at: string;
  text: string;
  more?: Partial<Message>;
}

const OFFER: Message['linkedObject'] = {
  __typename: 'WebLink',
  link: 'https://example.test/offers/summer',
  title: 'Twelve weeks for the price of ten',
  coverImage: imageFile('landscape', 'summer offer'),
  htmlPreview:
    '<p>Stay on until the <b>end of summer</b>: a new plan every four weeks, and two calls a month.</p><p>For those who have come this far, until Sunday.</p>',
};

/** The last messages of inactive conversations */
const LAST_MESSAGES: Pick<Line, 'from' | 'text'>[] = [
  {from: 'client', text: 'Perfect, thank you!'},
  {from: 'coach', text: 'Sleep well, and leave the alarm off on Sunday.'},
  {from: 'client', text: 'Back from the trip. 9,000 steps a day, no training.'},
  {from: 'coach', text: 'That counts. Pick the plan up where you left it.'},
  {from: 'client', text: 'Can I have the soup again next week? My kids loved it.'},
  {from: 'coach', text: 'I moved your check-in to Sunday, as you asked.'},
  {from: 'client', text: 'Knee feels fine after the lunges 👍'},
];

export function createMessengerRecords(
  {key, firstName, lastName, coach, hasUnread, week, writes = [], ...seed}: ClientSeed,
  {lessons}: LessonRecords,
): MessengerRecords {
  const isBusy = hasUnread || writes.length > 0;
  const {daysSinceLastMessage = isBusy ? 0 : Math.floor(seededNumber(`${key} quiet`, 0, 4))} = seed;
  const latest = minutesAgo(isBusy ? 95 : Math.round(seededNumber(`${key} latest`, 20, 200)));
  const sender = (isFromCoach: boolean) =>
    isFromCoach
      ? {createdByName: coach.settings?.displayName, createdByAvatar: coach.avatar}
      : {createdByName: `${firstName} ${lastName}`, createdByAvatar: imageFile('person', firstName)};
  const welcome = `Welcome, ${firstName}! Your first training plan is in the app. Shall we start gently this week?`;
  const history: Line[] = [
    {from: 'coach', at: daysAgo(33, '09:02'), text: welcome},
    {from: 'client', at: daysAgo(33, '12:40'), text: 'Yes please! I have not lifted anything since the summer 😅'},
    {
      from: 'coach',
      at: daysAgo(33, '13:05'),
      text: 'Perfect time to start, then. Leave two repetitions in the tank in every set.',
    },
    {
      from: 'coach',
      at: daysAgo(28, '10:00'),
      text: 'For the days when you are on the road.',
      more: {attachments: [document('Travel workouts.pdf')]},
    },
    {
      from: 'client',
      at: daysAgo(21, '19:31'),
      text: 'Lower body done. Is this depth okay?',
      more: {attachments: [imageFile('workout', 'my squat')], reaction: '💪', reactionReadAt: daysAgo(20)},
    },
    {from: 'coach', at: daysAgo(20, '08:15'), text: 'Looks solid. Push the knees out a little more on the way up.'},
    {from: 'coach', at: daysAgo(18, '12:00'), text: '', more: {type: 'newOffer', linkedObject: OFFER}},
    {
      from: 'client',
      at: daysAgo(16, '18:20'),
      text: 'My deadlift from the side.',
      more: {attachments: [exerciseVideo('My deadlift')]},
    },
    {
      from: 'coach',
      at: daysAgo(13, '07:00'),
      text: `<p>Good morning, ${firstName}!</p><p>It is time for your <b>check-in</b>.</p>`,
      more: {type: 'measurementReminder'},
    },
    {
      from: 'coach',
      at: daysAgo(12, '08:00'),
      text: 'This one fits what we talked about.',
      more: {type: 'lessonLink', linkedObject: {...lessons[4]!, __typename: 'ClientLesson'}},
    },
    {
      from: 'client',
      at: daysAgo(7, '20:00'),
      text: 'Five habits done this week, two more than the week before.',
      more: {type: 'tinyHabit'},
    },
    {from: 'client', at: daysAgo(5, '21:10'), text: 'Slept seven and a half hours, three nights in a row!'},
    {from: 'coach', at: daysAgo(4, '07:55'), text: '', more: {attachments: [voiceNote(daysAgo(4, '07:55'))]}},
    {from: 'client', at: daysAgo(1, '18:58'), text: 'Third session this week is in the book. The circuit was brutal.'},
    {
      from: 'client',
      at: daysAgo(1, '19:04'),
      text: 'The last round, before I fell over.',
      more: {attachments: [{...exerciseVideo('The last round'), mimeType: 'video/quicktime'}]},
    },
    {
      from: 'coach',
      at: latest,
      text: 'And you finished it! I raised the squats by 2.5 kg for next time. How are your legs today?',
    },
  ];
  if (daysSinceLastMessage) {
    const last = LAST_MESSAGES[Math.floor(seededNumber(`${key} last words`, 0, LAST_MESSAGES.length - 0.001))]!;
    const at = daysAgo(daysSinceLastMessage, `${Math.floor(seededNumber(`${key} hour`, 7, 22))}:17`);
    history.splice(0, history.length, ...history.filter(line => line.at < at), {...last, at});
  }
  const lines: Line[] = week < 1 ? [] : week === 1 ? [{from: 'coach', at: latest, text: welcome}] : history;
  const answered = lines.length;
  writes.forEach((text, index) =>
    lines.push({
      from: 'client',
      at: minutesAgo((writes.length - index) * 4 + Math.floor(seededNumber(`${key} writes`, 0, 40))),
      text,
      more: {readAt: null, attachments: text ? [] : [imageFile('workout', `${key} writes`)]},
    }),
  );
  const messages = lines.map(({from, at, text, more}, index): Message => ({
    id: stableId(`message ${key} ${index}`),
    type: 'custom',
    body: text,
    isFromCoach: from === 'coach',
    createdAt: at,
    ...sender(from === 'coach'),
    readAt: hasUnread && index === answered - 1 ? null : at,
    attachments: [],
    ...more,
  }));
  return {
    messages: messages.sort(newestFirst(({createdAt}) => createdAt)),
    suggestions: [
      {
        id: stableId(`suggestion ${key}`),
        category: 'smartSuggestion',
        options: [
          {
            digest: null,
            summary: 'A strong week: three sessions, and better sleep.',
            talkingPoints: ['Praise the circuit', 'Ask about weekend dinners'],
            message: `Great week, ${firstName}! What helped you most?`,
          },
        ],
      },
      {
        id: stableId(`digest ${key}`),
        category: 'checkIn',
        options: [
          {
            digest: 'Three sessions done, weight down 0.5 kg, sleep better than last week.',
            summary: 'A strong week.',
            talkingPoints: [],
            message: '',
          },
        ],
      },
    ],
  };
}

/** `bundle` merges the activities of a day into one event. */
function events(client: Client, bundle: boolean): ClientEvent[] {
  const log = (activity: TrackingActivityLog) => ({...activity, __typename: 'TrackingActivityLog' as const});
  const days = new Map<string, TrackingActivityLog[]>();
  for (const activity of client.activities) {
    const day = dayOf(activity.createdAt ?? now());
    days.set(day, [...(days.get(day) ?? []), activity]);
  }
  const activities = [...days.values()].flatMap((ofDay): ClientEvent[] =>
    bundle && ofDay.length > 1
      ? [
          {
            __typename: 'TrackingActivityLogBundle',
            id: stableId(`bundle ${ofDay[0]!.id}`),
            createdAt: ofDay[0]!.createdAt,
            count: ofDay.length,
          },
        ]
      : ofDay.map(log),
  );
  const messages = client.messages.map(message => ({...message, __typename: 'Message' as const}));
  return [...messages, ...activities].sort(newestFirst(({createdAt}) => createdAt));
}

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
const isUnreadFor = (context: DemoContext) => (message: Message) =>
  message.isFromCoach === !!context.client && !message.readAt && !message.archivedAt;

function readableMessage(context: DemoContext, id: string) {
  const clients = context.client
    ? [context.client]
    : context.store.clients.filter(({coachId}) => coachId === context.coachId);
  return findOrThrow(
    clients.flatMap(({messages}) => messages),
    id,
    'message',
  );
}

/** Adds a message without sending a push notification. */
export function addMessage(context: DemoContext, client: Client, message: Partial<Message>) {
  const {account, store} = context;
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
  client.messages.unshift(sent);
  return sent;
}

/** Adds a message and notifies the recipient. */
export function send(context: DemoContext, client: Client, message: Partial<Message>) {
  const {pushService} = context.store;
  const sent = addMessage(context, client, message);
  if (sent.isFromCoach) pushService.notify([client.accountId], {type: 'newMessage'});
  else pushService.notify(coachAccountIds(context), {type: 'newClientMessage', clientProfileId: client.id});
  return sent;
}

const resolvers: Resolvers = {
  Client: {
    events: ({id}, {first, after, filters, bundleTrackingEvents}, context) => {
      const client = clientById(context, id);
      const kind = filters?.attachmentFileKind;
      const all = events(client, !!bundleTrackingEvents).filter(
        event => !kind || ('attachments' in event && event.attachments?.some(file => file.kind === kind)),
      );
      return page(all, first, after);
    },
    messages: ({id}, {first, includeArchived, isRead, isFromCoach, sortOrder}, context) => {
      const messages = clientById(context, id).messages.filter(
        message =>
          (includeArchived !== false || !message.archivedAt) &&
          (typeof isRead !== 'boolean' || !!message.readAt === isRead) &&
          (typeof isFromCoach !== 'boolean' || message.isFromCoach === isFromCoach),
      );
      return page(sortOrder === 'ASC' ? messages.reverse() : messages, first);
    },
  },
  Profile: {
    messages: resolveFromClient(({messages}, {limit}) =>
      messages.filter(({archivedAt}) => !archivedAt).slice(0, limit ?? undefined),
    ),
    hasMessages: resolveFromClient(({messages}) => messages.length > 0),
    hasUnreadMessageReaction: resolveFromClient(({messages}) =>
      messages.some(({isFromCoach, reaction, reactionReadAt}) => !isFromCoach && reaction && !reactionReadAt),
    ),
    unreadMessageCount: resolveFromClient((client, _, context) => client.messages.filter(isUnreadFor(context)).length),
    hasBeenActive: resolveFromClient(({period}) => time(period.startAt) < Date.now()),
    chatAISuggestions: resolveFromClient(({suggestions}) => suggestions),
  },
  Mutation: {
    messageSend: (_, {input: {profileId, body, attachmentSecret, chatAISuggestionId}}, context) => {
      const attachments = attachmentSecret ? [context.store.uploadedFile(attachmentSecret)] : [];
      if (!body?.trim() && attachments.length === 0) throwGraphQLError('A message needs a text or an attachment');
      const client = clientById(context, profileId);
      if (client.profile.settings?.chatEnabled === false) throwGraphQLError('The chat is closed', 'FORBIDDEN');
      client.suggestions = client.suggestions.filter(({id}) => id !== chatAISuggestionId);
      return {message: send(context, client, {body: body ?? '', attachments})};
    },
    messageArchive: (_, {messageId}, context) => {
      const message = readableMessage(context, messageId);
      if (message.isFromCoach === !!context.client)
        throwGraphQLError('Only the sender can delete a message', 'FORBIDDEN');
      return {message: Object.assign(message, {archivedAt: now()})};
    },
    messageReact: (_, {input: {messageId, reaction}}, context) => {
      Object.assign(readableMessage(context, messageId), {reaction: reaction ?? null, reactionReadAt: null});
      return true;
    },
    messagesRead: (_, {profileId}, context) => {
      const client = clientById(context, profileId);
      const messages = client.messages.filter(isUnreadFor(context));
      for (const message of messages) message.readAt = now();
      for (const message of client.messages)
        if (message.reaction && message.isFromCoach === !context.client) message.reactionReadAt ??= now();
      return {messages};
    },
    messagesUnread: (_, {messageId}, context) => {
      const message = readableMessage(context, messageId);
      const client = context.store.clients.find(({messages}) => messages.includes(message));
      const messages = (client?.messages ?? []).filter(
        one => one.isFromCoach === message.isFromCoach && time(one.createdAt) >= time(message.createdAt),
      );
      for (const one of messages) one.readAt = null;
      return {messages};
    },
    conversationUnread: (_, {profileId}, context) => {
      const message =
        clientById(context, profileId).messages.find(({isFromCoach}) => !isFromCoach) ??
        throwGraphQLError('No message to mark', 'NOT_FOUND');
      return {message: Object.assign(message, {readAt: null})};
    },
    chatAISuggestionRate: (_, {input: {suggestionId, rating}}, {store}) =>
      Object.assign(
        findOrThrow(
          store.clients.flatMap(({suggestions}) => suggestions),
          suggestionId,
          'suggestion',
        ),
        {rating: rating ?? null},
      ),
    chatAISuggestionDismiss: (_, {input: {suggestionId}}, {store}) => {
      for (const client of store.clients) client.suggestions = client.suggestions.filter(({id}) => id !== suggestionId);
      return true;
    },
    chatAISuggestionRegenerate: (_, {input: {suggestionId}}, {store}) => {
      const client =
        store.clients.find(({suggestions}) => suggestions.some(({id}) => id === suggestionId)) ??
        throwGraphQLError('No such suggestion', 'NOT_FOUND');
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

/** Adds older messages of different lengths, some with images. */
export function generateMessages(client: Client, count: number) {
  const oldest = time(client.messages.at(-1)?.createdAt ?? now());
  const add = (_: unknown, index: number): Message => {
    const isFromCoach = seededNumber(`side ${index}`, 0, 1) > 0.5;
    const words = Math.ceil(seededNumber(`words ${index}`, 0, 1) ** 3 * 60);
    const createdAt = new Date(oldest - (index + 1) * 7 * 60_000).toISOString();
    return {
      id: stableId(`invented ${client.id} ${index}`),
      type: 'custom',
      body: `${count - index}. ${'So it goes on, day by day, one set after another. '.repeat(7).split(' ').slice(0, words).join(' ')}`,
      isFromCoach,
      createdAt,
      createdByName: isFromCoach ? 'Elin Dahl' : client.profile.fullName,
      createdByAvatar: isFromCoach ? imageFile('person', 'Elin Dahl') : client.profile.avatar,
      readAt: createdAt,
      attachments: seededNumber(`picture ${index}`, 0, 1) > 0.95 ? [imageFile('workout', `set ${index}`)] : [],
    };
  };
  client.messages.push(...Array.from({length: count}, add));
}

/** Adds a message as if from the coach's device. */
export function writeAsCoach(store: DemoStore, client: Client, body: string) {
  const account = store.accounts.find(({role}) => role === 'coach') ?? null;
  return addMessage({store, baseUrl: '', account, client: null, coachId: client.coachId}, client, {body});
}

export const messenger: DemoFeature = {
  resolvers,
  widgets: ['communication'],
  notifications: {
    'Your coach writes': (client, store) => {
      writeAsCoach(store, client, 'How did it go today? Tell me about the last set.');
      return {type: 'newMessage'};
    },
  },
};
