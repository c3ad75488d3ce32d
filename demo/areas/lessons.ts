/*
 * Keeps each client's received lessons and a log of the lessons the coach has planned, seeded by
 * createLessonRecords and changed in place by the resolvers. A planned lesson is just a log entry
 * until lessonSend puts a real lesson at the top of the client's list and announces it in the
 * chat, or lessonCancel marks it as cancelled. The log entry stays in both cases, with a new
 * state.
 */
import {asCoach, clientById, find, ofClient, ownClient, refuse} from '../access';
import type {Area} from '../area';
import {idOf, newId} from '../ids';
import {exerciseVideo} from '../media';
import {daysAgo, now, past} from '../moments';
import type {Newcomer} from '../people';
import {picture} from '../pictures';
import type {ClientLesson, LessonLog, LessonTheme, Resolvers} from '../resolverTypes.generated';

import {send} from './messenger';

export interface LessonRecords {
  lessons: ClientLesson[];
  /** Lessons that the coach has planned for the client */
  lessonLogs: LessonLog[];
}

/**
 * The order matters: the messenger seed links to index 4, the lesson about sleep, in a message
 * with the same date, 12 days ago at 08:00. Viewed rows need a daysAgo of at least 2 to keep the
 * viewing in the past.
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

/**
 * A viewed lesson sent 7 days ago at 08:00 is viewed 6 days ago at 19:00. The newcomer's key in
 * the id tells the lessons of different clients apart.
 */
const createLessons = ({key}: Newcomer): ClientLesson[] =>
  LESSONS.map(([name, theme, category, days, isViewed, text]) => ({
    id: idOf(`lesson ${key} ${name}`),
    name,
    theme,
    category,
    message: `<h2>${name}</h2><p>${text}</p><ul><li>Try it today.</li><li>Tell me how it went.</li></ul>`,
    sentAt: past(daysAgo(days, '08:00')),
    viewedAt: isViewed ? daysAgo(days - 1, '19:00') : null,
    coverImage: picture(theme === 'nutrition' ? 'meal' : theme === 'physicalActivity' ? 'workout' : 'landscape', name),
    attachments: theme === 'physicalActivity' ? [exerciseVideo(name)] : [],
  }));

/**
 * The planned lesson has just an id and a name; lessonSend supplies the text.
 */
export const createLessonRecords = (newcomer: Newcomer): LessonRecords => ({
  lessons: createLessons(newcomer),
  lessonLogs: [
    {
      id: idOf(`lesson log ${newcomer.key}`),
      state: 'pending',
      lesson: {id: idOf('lesson Eating out'), name: 'Eating out without stress'},
    },
  ],
});

const resolvers: Resolvers = {
  Query: {
    clientLesson: (_, {id}, context) => find(ownClient(context).lessons, id, 'lesson'),
  },
  Profile: {
    lessons: ofClient(({lessons}) => lessons),
    lessonLogs: ofClient(({lessonLogs}) => lessonLogs),
  },
  Mutation: {
    lessonMarkAsViewed: (_, {input: {lessonId}}, context) => {
      // Keeps the first viewing time when the lesson is opened again.
      find(ownClient(context).lessons, lessonId, 'lesson').viewedAt ??= now();
      return true;
    },
    lessonLinkSend: (_, {input: {lessonId, profileId, body}}, context) => {
      const client = clientById(context, profileId);
      // The message gets a copy, so a viewing noted later does not show in it.
      const linkedObject = {...find(client.lessons, lessonId, 'lesson'), __typename: 'ClientLesson' as const};
      return !!send(context, client, {type: 'lessonLink', body: body ?? '', linkedObject});
    },
    lessonSend: (_, {input: {lessonId, profileId}}, context) => {
      asCoach(context);
      const client = clientById(context, profileId);
      // lessonId is the id of the lesson inside the log, not of the log itself.
      const log =
        client.lessonLogs.find(({lesson}) => lesson?.id === lessonId) ?? refuse('No such lesson', 'NOT_FOUND');
      log.state = 'received';
      // The sent lesson gets an id of its own, while the log keeps the planned one.
      const lesson: ClientLesson = {
        id: newId(),
        name: log.lesson?.name,
        theme: 'nutrition',
        category: 'Nutrition',
        message: '<p>Look at the whole menu before you choose, and share the dessert.</p>',
        sentAt: now(),
        viewedAt: null,
        coverImage: picture('meal', log.lesson?.name ?? ''),
        attachments: [],
      };
      client.lessons.unshift(lesson);
      send(context, client, {type: 'lessonLink', linkedObject: {...lesson, __typename: 'ClientLesson'}});
      return {lesson: log.lesson};
    },
    lessonCancel: (_, {lessonLogId}, context) => {
      const {id} = asCoach(context);
      // Takes in just the logs of this coach's clients, so another coach's log is not found.
      const logs = context.store.clients.filter(({coachId}) => coachId === id).flatMap(({lessonLogs}) => lessonLogs);
      return {lessonLog: Object.assign(find(logs, lessonLogId, 'lesson'), {state: 'cancelled' as const})};
    },
  },
};

export const lessons: Area = {resolvers, shows: []};
