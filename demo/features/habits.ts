/*
 * Provides the habits of the demo's clients: seeded records, a fixed list of suggestions, and the
 * queries and mutations on them. Each habit holds its own list of done entries, and progress and
 * streaks are worked out from it on request, so there is no counter to keep in step. Reading by
 * habit id searches all clients, while mutations touch only the habits of the client that
 * requireClient returns.
 */
import {
  assignDefined,
  findOrThrow,
  removeOrThrow,
  requireClient,
  resolveFromClient,
  throwGraphQLError,
} from '../access';
import {calendarDay, dayOf, daysAgo, iso, isWithin, notInFuture, now} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import type {ClientSeed} from '../people';
import type {
  Resolvers,
  TinyHabit,
  TinyHabitCategory,
  TinyHabitProgress,
  TinyHabitSuggestion,
} from '../resolverTypes.generated';

/**
 * The stored form of a habit. The resolvers for progress and streak read done, so each new habit
 * needs the list, even if empty.
 */
interface Habit extends TinyHabit {
  done: TinyHabitProgress[];
}

export interface HabitRecords {
  habits: Habit[];
}

// The app celebrates streaks of 3, 7 and 14 days. Two habits are one day short of that. Older versions of the app stored texts with a
// comma at the end.
const HABITS: [behaviour: string, trigger: string, category: TinyHabitCategory, doneDaysAgo: number[]][] = [
  ['Drink a glass of water', 'After I get up', 'health', [1, 2, 3, 4, 5, 6, 8, 9, 10]],
  ['Write down three good things', 'After I brush my teeth', 'mentalWellbeing', [1, 2, 6, 7]],
  ['Do ten squats,', 'After I start the coffee machine', 'activity', [0, 3, 4, 5]],
];

/**
 * Clients in week 1 or earlier start without habits. An entry for today at 08:00 could still lie
 * ahead in the early morning, hence notInFuture.
 */
export const createHabitRecords = ({id, key, week}: ClientSeed): HabitRecords => ({
  habits: (week <= 1 ? [] : HABITS).map(([behaviour, trigger, category, doneDaysAgo]) => ({
    id: stableId(`habit ${key} ${behaviour}`),
    profileId: id,
    behaviour,
    trigger,
    category,
    start: daysAgo(28, '00:00'),
    done: doneDaysAgo.map(days => ({
      id: stableId(`done ${key} ${behaviour} ${days}`),
      trackedAt: notInFuture(daysAgo(days, '08:00')),
    })),
  })),
});

/**
 * The id is derived from the behaviour when queried, so no two suggestions may share one.
 */
const SUGGESTIONS: Omit<TinyHabitSuggestion, 'id'>[] = [
  {
    behaviour: 'Do ten squats',
    category: 'activity',
    triggers: ['After I start the coffee machine', 'After I get home'],
  },
  {behaviour: 'Take the stairs', category: 'activity', triggers: ['After I arrive at work']},
  {behaviour: 'Drink a glass of water', category: 'health', triggers: ['After I get up', 'Before every meal']},
  {behaviour: 'Eat a piece of fruit', category: 'health', triggers: ['After lunch']},
  {behaviour: 'Breathe deeply three times', category: 'mentalWellbeing', triggers: ['After I sit down at my desk']},
  {behaviour: 'Put the fork down between bites', category: 'overeating', triggers: ['After I start to eat']},
  {behaviour: 'Serve on a smaller plate', category: 'overeating', triggers: ['Before dinner']},
  {behaviour: 'Put the phone in another room', category: 'sleep', triggers: ['After I set the alarm']},
  {behaviour: 'Open the window,', category: 'sleep', triggers: ['Before I go to bed']},
  {behaviour: 'Lay out clothes for tomorrow', category: 'sleep', triggers: []},
];

/** The streak up to today, or up to yesterday if the habit isn't done yet today. */
function streakDays({done}: Habit) {
  // A set of days, so several entries on one day count once. An entry without a time counts as
  // today.
  const days = new Set(done.map(({trackedAt}) => dayOf(trackedAt ?? now())));
  let length = days.has(dayOf(daysAgo(0))) ? 1 : 0;
  // Starts at yesterday, so a missing entry for today doesn't end the streak, and stops at the
  // first gap. Days 1 to 6 and 8 to 10 give 6, and an entry for today makes it 7.
  for (let ago = 1; days.has(dayOf(daysAgo(ago))); ago++) length++;
  return length;
}

const resolvers: Resolvers = {
  Query: {
    tinyHabitSuggestions: () =>
      SUGGESTIONS.map(suggestion => ({...suggestion, id: stableId(`suggestion ${suggestion.behaviour}`)})),
  },
  Profile: {
    tinyHabits: resolveFromClient(({habits}) => habits),
  },
  TinyHabit: {
    // Takes only the id from the parent and looks the habit up again, because done lives on the
    // stored record.
    progress: ({id}, {from, to}, {store}) =>
      findOrThrow(
        store.clients.flatMap(({habits}) => habits),
        id,
        'habit',
      ).done.filter(({trackedAt}) => isWithin(trackedAt, from, to)),
    streakDaysCount: ({id}, _, {store}) =>
      streakDays(
        findOrThrow(
          store.clients.flatMap(({habits}) => habits),
          id,
          'habit',
        ),
      ),
  },
  Mutation: {
    tinyHabitCreate: (_, {input}, context) => {
      const client = requireClient(context);
      if (!input.behaviour.trim() || !input.trigger.trim())
        throwGraphQLError('A habit needs a behaviour and a trigger');
      // The fields after the spread win over the input, so a new habit gets a fresh id, the
      // client's own profile and an empty history.
      client.habits.push({...input, id: newId(), profileId: client.id, start: iso(input.start), done: []});
      return {success: true};
    },
    // habitId is split off so that it isn't among the changes written to the habit.
    tinyHabitUpdate: (_, {input: {habitId, ...changes}}, context) => ({
      tinyHabit: assignDefined(findOrThrow(requireClient(context).habits, habitId, 'habit'), changes),
    }),
    // The done entries go with the habit, as they are stored inside it. An unknown id throws
    // instead of returning false.
    tinyHabitArchive: (_, {id}, context) => ({success: !!removeOrThrow(requireClient(context).habits, id, 'habit')}),
    tinyHabitProgressCreate: (_, {input: {habitId, trackedAt}}, context) => {
      const tinyHabit = findOrThrow(requireClient(context).habits, habitId, 'habit');
      // Checked before the push, so a refused entry leaves the habit unchanged.
      if (dayOf(trackedAt) > calendarDay(-1)) throwGraphQLError('A habit cannot be done in the future');
      const progress = {id: newId(), trackedAt: iso(trackedAt)};
      tinyHabit.done.push(progress);
      return {progress, tinyHabit};
    },
    // The input names only the progress entry, so the habit that holds it has to be found first.
    tinyHabitProgressArchive: (_, {id}, context) => {
      const habit =
        requireClient(context).habits.find(({done}) => done.some(progress => progress.id === id)) ??
        throwGraphQLError('No such progress', 'NOT_FOUND');
      return {success: !!removeOrThrow(habit.done, id)};
    },
  },
};

export const habits: DemoFeature = {resolvers, widgets: ['habits']};
