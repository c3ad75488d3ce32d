/*
 * Seeds each client's lessons and scheduled lesson logs, and answers the GraphQL operations on
 * them. Both lists live on the client record, and the resolvers change their objects in place, so
 * a later query sees the result. A scheduled lesson starts as a pending log; sending it marks the
 * log as received, adds a separate lesson to the client and posts a link to it in the chat. Lesson
 * texts carry a placeholder for the backend's address, which is filled in only when a message is
 * read.
 */
import {clientById, findOrThrow, requireClient, requireCoach, resolveFromClient, throwGraphQLError} from '../access';
import {daysAgo, notInFuture, now} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import {document, exerciseVideo, longSound} from '../media';
import type {ClientSeed} from '../people';
import {imageFile} from '../pictures';
import type {ClientLesson, LessonLog, LessonTheme, Resolvers} from '../resolverTypes.generated';
import type {Client} from '../store';

import {send} from './messenger';

export interface LessonRecords {
  lessons: ClientLesson[];
  /** Lessons that the coach has scheduled for the client */
  lessonLogs: LessonLog[];
}

/**
 * The entries are positional, and `createLessons` unpacks them in this order. A name must be
 * unique within the list, because the lesson's id is derived from the client's key and the name.
 * Set `isViewed` only for lessons at least two days old: the viewing time is 19:00 on the day
 * after sending, and nothing keeps it from lying in the future.
 */
const LESSONS: [
  name: string,
  theme: LessonTheme,
  category: string,
  daysAgo: number,
  isViewed: boolean,
  text: string,
][] = [
  [
    'Why protein keeps you full',
    'nutrition',
    'Nutrition',
    0,
    false,
    'Protein takes longer to digest than carbohydrate. Put a palm-sized portion on every plate and see how the evening cravings change.',
  ],
  [
    'A plate that works every time',
    'nutrition',
    'Nutrition',
    7,
    true,
    'Half vegetables, a quarter protein, a quarter starch. No scales needed.',
  ],
  [
    'Warm up in five minutes',
    'physicalActivity',
    'Training',
    3,
    false,
    'Two minutes of brisk movement, then the first exercise with an empty bar.',
  ],
  [
    'How hard is hard enough?',
    'physicalActivity',
    'Training',
    18,
    true,
    'Stop a set when you could do one or two more repetitions with good form.',
  ],
  [
    'Sleep like an athlete',
    'sleep',
    'Sleep',
    12,
    true,
    'Same bedtime on weekdays and weekends. Cool, dark, and no phone.',
  ],
  [
    'When the day goes wrong',
    'mentalWellbeing',
    'Mindset',
    25,
    true,
    'One missed session is a missed session, not a lost week.',
  ],
];

/** Placeholder for the backend's URL. */
const BACKEND = '{backend}';

/** Lessons with other types of content. They come last, because the chat refers to the others by index. */
const createRichLessons = (): Omit<ClientLesson, 'id'>[] => [
  {
    name: 'Ninety seconds of slow breathing',
    theme: 'mentalWellbeing',
    category: 'Mindset',
    message: '<p>Breathe in while the tone rises, and out while it falls.<br>Eyes closed, shoulders low.</p>',
    attachments: [longSound('Slow breathing')],
  },
  {
    name: 'The travel kit',
    theme: 'other',
    category: 'On the road',
    message:
      '<p>Two bands, a towel and this list. It fits into any bag.</p><p>Ideas for small rooms: https://rooms.example.test</p>',
    coverImage: imageFile('landscape', 'The travel kit'),
    attachments: [document('Packing list.pdf')],
  },
  {
    name: 'Looser hips in two minutes',
    theme: 'other',
    category: 'Mobility',
    message: `<h1>Do it with me</h1><p>Once on each side.</p><iframe src="${BACKEND}/pages/stretching"></iframe><p>Every morning this week?</p>`,
    coverImage: imageFile('workout', 'Looser hips'),
    attachments: [],
  },
  {
    name: 'Read a label in ten seconds',
    theme: 'other',
    category: 'Shopping',
    message: `<p>Look at the first three ingredients, and at the protein.</p><img src="${BACKEND}/files/${imageFile('meal', 'A label', 'portrait').id}"><p><br></p><p>The rest is advertising.</p>`,
    coverImage: imageFile('meal', 'Read a label'),
    attachments: [],
  },
  {
    // The app hides it, and doesn't count it as unread.
    name: 'A clip that is still being converted',
    theme: 'other',
    category: 'Training',
    message: '',
    coverImage: imageFile('workout', 'Being converted'),
    attachments: [{...exerciseVideo('Being converted'), mimeType: 'video/quicktime', convertedVersion: null}],
  },
];

/**
 * Example: a viewed lesson with `days` 7 was sent seven days ago at 08:00 and opened six days ago
 * at 19:00. With `days` 0 the sending time may still lie ahead in the early morning, hence
 * `notInFuture`. The five rich lessons follow at 26 to 30 days ago, older than the plain ones. The
 * clip has no message, and that is what leaves it without a viewing time.
 */
const createLessons = ({key}: ClientSeed): ClientLesson[] => [
  ...LESSONS.map(([name, theme, category, days, isViewed, text]) => ({
    id: stableId(`lesson ${key} ${name}`),
    name,
    theme,
    category,
    message: `<p>${text}</p><ul><li>Try it today.</li><li>Tell me how it went.</li></ul>`,
    sentAt: notInFuture(daysAgo(days, '08:00')),
    viewedAt: isViewed ? daysAgo(days - 1, '19:00') : null,
    coverImage: imageFile(
      theme === 'nutrition' ? 'meal' : theme === 'physicalActivity' ? 'workout' : 'landscape',
      name,
    ),
    attachments: theme === 'physicalActivity' ? [exerciseVideo(name)] : [],
  })),
  ...createRichLessons().map((lesson, index) => ({
    ...lesson,
    id: stableId(`lesson ${key} ${lesson.name}`),
    sentAt: daysAgo(26 + index, '08:00'),
    viewedAt: lesson.message ? daysAgo(25 + index, '19:00') : null,
  })),
];

/**
 * Puts a new, unread lesson at the front of the client's list.
 */
function addLesson(client: Client, lesson: Partial<ClientLesson>) {
  // The given fields are spread last, so they win over the defaults. That also holds for a key
  // that is present but undefined.
  const added: ClientLesson = {
    id: newId(),
    theme: 'nutrition',
    category: 'Nutrition',
    sentAt: now(),
    viewedAt: null,
    coverImage: imageFile('meal', lesson.name ?? ''),
    attachments: [],
    ...lesson,
  };
  client.lessons.unshift(added);
  // This is the stored object itself and not a copy, so the caller gets the id under which the
  // lesson can be found.
  return added;
}

/**
 * A new client starts without lessons but can still have a pending log, since the two conditions
 * are independent. The log's id contains the client's key, whereas the id of the lesson inside it
 * is the same for each client. Look that lesson up within one client's logs only.
 */
export const createLessonRecords = (seed: ClientSeed): LessonRecords => ({
  lessons: seed.isNew ? [] : createLessons(seed),
  // Pending: the server delays lessons while client and coach are chatting.
  lessonLogs:
    seed.hasUnread || seed.writes
      ? [
          {
            id: stableId(`lesson log ${seed.key}`),
            state: 'pending',
            lesson: {id: stableId('lesson Eating out'), name: 'Eating out without stress'},
          },
        ]
      : [],
});

const resolvers: Resolvers = {
  Query: {
    clientLesson: (_, {id}, context) => findOrThrow(requireClient(context).lessons, id, 'lesson'),
  },
  ClientLesson: {
    // The placeholder is replaced at reading time, so the stored text doesn't depend on the
    // address under which the backend is reached.
    message: ({message}, _, {baseUrl}) => message?.replaceAll(BACKEND, baseUrl) ?? null,
  },
  Profile: {
    lessons: resolveFromClient(({lessons}) => lessons),
    lessonLogs: resolveFromClient(({lessonLogs}) => lessonLogs),
  },
  Mutation: {
    lessonMarkAsViewed: (_, {input: {lessonId}}, context) => {
      // `??=` keeps the time of the first viewing when the app reports the same lesson again.
      findOrThrow(requireClient(context).lessons, lessonId, 'lesson').viewedAt ??= now();
      return true;
    },
    lessonLinkSend: (_, {input: {lessonId, profileId, body}}, context) => {
      const client = clientById(context, profileId);
      // The spread makes a copy, so that `__typename` ends up on the linked object and not on the
      // client's stored lesson.
      const linkedObject = {...findOrThrow(client.lessons, lessonId, 'lesson'), __typename: 'ClientLesson' as const};
      return !!send(context, client, {type: 'lessonLink', body: body ?? '', linkedObject});
    },
    // `lessonId` is the id of the lesson inside the log, not the id of the log as in
    // `lessonCancel`.
    lessonSend: (_, {input: {lessonId, profileId}}, context) => {
      requireCoach(context);
      const client = clientById(context, profileId);
      const log =
        client.lessonLogs.find(({lesson}) => lesson?.id === lessonId) ??
        throwGraphQLError('No such lesson', 'NOT_FOUND');
      log.state = 'received';
      // The delivered lesson gets an id of its own, and the chat links to that one. The mutation's
      // result still names the lesson from the log.
      const lesson = addLesson(client, {
        name: log.lesson?.name,
        message: '<p>Look at the whole menu before you choose, and share the dessert.</p>',
      });
      send(context, client, {type: 'lessonLink', linkedObject: {...lesson, __typename: 'ClientLesson'}});
      return {lesson: log.lesson};
    },
    lessonCancel: (_, {lessonLogId}, context) => {
      const {id} = requireCoach(context);
      // The input names no client, so the logs of all the coach's clients are searched. A log that
      // belongs to another coach's client counts as not found. A cancelled log stays in its list
      // with the new state.
      const logs = context.store.clients.filter(({coachId}) => coachId === id).flatMap(({lessonLogs}) => lessonLogs);
      return {lessonLog: Object.assign(findOrThrow(logs, lessonLogId, 'lesson'), {state: 'cancelled' as const})};
    },
  },
};

export const lessons: DemoFeature = {
  resolvers,
  widgets: ['newLessons', 'physicalActivityLessons', 'nutritionLessons'],
  notifications: {
    'Your coach sends a lesson': client => {
      // The lesson is added before the notification is returned, because the payload carries its
      // id and the app can then query it.
      const {id} = addLesson(client, {
        name: 'Drink before you are thirsty',
        message: '<p>A glass with every meal, and one on the way to the gym.</p>',
      });
      return {type: 'newRichContentLesson', id};
    },
  },
};
