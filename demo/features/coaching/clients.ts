/*
 * Seeds a client's coaching records and decides how the client list is filtered and sorted.
 * createCoachingRecords builds notes first and then derives the mentions from their text, using
 * the same createMentions that later handles written notes. The filters and orders are lookup
 * tables of functions over a stored client, so they reflect its messages, measurements, reminders
 * and period at the moment of the call.
 */
import {daysAgo, time} from '../../dates';
import {newId, seededNumber, stableId} from '../../ids';
import {type Account, type ClientSeed, TEAM} from '../../people';
import {imageFile} from '../../pictures';
import type {
  ClientListFilter,
  ClientNoteCategory,
  Coach,
  Mention,
  Note,
  ProfileReminder,
  TeamMember,
} from '../../resolverTypes.generated';
import type {Client} from '../../store';

/** A colleague mentioned in a note */
interface NoteMention extends Mention {
  /**
   * Matched against the id of the account that is signed in, to show colleagues their own
   * mentions.
   */
  accountId: string;
}

export interface CoachingRecords {
  /** Whether the client already has plans */
  isSetUp: boolean;
  /**
   * True means that a review of that plan is waiting for the coach.
   */
  followUps: {mealPlanReview: boolean; workoutPlanReview: boolean};
  note: string;
  notes: Note[];
  reminders: ProfileReminder[];
  /**
   * Kept on the client rather than in the note and linked by noteId, so they can outlast the note.
   */
  mentions: NoteMention[];
}

/**
 * Each coach gets a row for the owner and one for each colleague: two coaches and a TEAM of three
 * give eight rows. Member ids repeat between coaches, so filter by coachId before looking one up.
 */
export const createTeam = (coaches: Coach[], owner: Account): (TeamMember & {coachId: string})[] =>
  coaches.flatMap(({id: coachId}) =>
    [{...owner, archivedAt: null, hasPicture: false}, ...TEAM].map(({id, firstName, archivedAt, hasPicture}) => ({
      coachId,
      id,
      firstName,
      archivedAt,
      coachProfile: {
        accountId: id,
        displayName: firstName,
        avatar: hasPicture ? imageFile('person', `team ${firstName}`) : null,
      },
    })),
  );

/** The app's format for mentions: {@}[Elin](id) */
const MENTION = /\{?@\}?\[[^\]]+\]\(([^)]+)\)/g;

/** Creates the mentions that are in the text but not in `known`. */
export const createMentions = ({id: noteId, content}: Note, known: NoteMention[] = []): NoteMention[] =>
  [...new Set([...(content ?? '').matchAll(MENTION)].map(([, accountId]) => accountId!))]
    .filter(accountId => !known.some(mention => mention.noteId === noteId && mention.accountId === accountId))
    .map(accountId => ({id: newId(), noteId, accountId, resolvedAt: null, archivedAt: null}));

type Author = Pick<Account, 'id' | 'firstName' | 'lastName'>;

/**
 * The note is spread last over the defaults, so a new note starts without categories, edit date or
 * pin.
 */
export const noteOf = ({id, firstName, lastName}: Author, note: Pick<Note, 'id' | 'content' | 'createdAt'>): Note => ({
  author: {
    id,
    first_name: firstName,
    last_name: lastName,
    avatar: null,
    coachProfile: {accountId: id, displayName: firstName},
  },
  categories: [],
  updatedAt: null,
  pinnedAt: null,
  ...note,
});

function createNotes({key, week, firstName, owner}: ClientSeed) {
  const [colleague] = TEAM;
  const note = (name: string, author: Author, days: number, content: string, category?: ClientNoteCategory): Note => {
    const id = stableId(`note ${key} ${name}`);
    return {
      ...noteOf(author, {id, content, createdAt: daysAgo(days, '10:40')}),
      categories: category ? [{id: stableId(`category ${id}`), noteId: id, category}] : [],
    };
  };
  const knee = note('knee', owner, 30, 'Old knee injury on the left side: no jumping before week 8.', 'training');
  const dinners = note(
    'dinners',
    owner,
    11,
    'Weekend dinners with the family are the hard part. Suggested the plate method: https://plate.example.test',
    'nutrition',
  );
  // The text uses the mention format, so createMentions finds the owner's id in the parentheses.
  // The braces are optional there: @[Elin](id) matches as well.
  const question = note(
    'question',
    colleague!,
    3,
    `{@}[${owner.firstName}](${owner.id}) ${firstName} asks for a fourth session. Is it too early?`,
  );
  // The pin and the edit are each dated one day after their note was written. The question, and
  // with it the mention, exists in odd weeks.
  return [
    {...knee, pinnedAt: daysAgo(29)},
    {...dinners, updatedAt: daysAgo(10)},
    ...(week % 2 === 1 ? [question] : []),
  ];
}

const REMINDERS = [
  'Raise the squat weight',
  'Ask about the holiday',
  'Send the meal plan',
  'Call about the next period',
];

/** Some clients have none, some one that is due, and some one in the future. */
function createReminders({key}: ClientSeed): ProfileReminder[] {
  // Days ago, so a negative number lies in the future. A first value of -3 puts the reminders at
  // -3, 1, 5 and 9: one is still to come, two are due and the last is done, being more than 8 days
  // old.
  const first = Math.floor(seededNumber(`${key} reminder`, -12, 6));
  // The added 0.99 lets the floored count reach the full list: 4.6 becomes 4, and 0.7 becomes 0.
  return REMINDERS.slice(0, Math.floor(seededNumber(`${key} reminders`, 0, REMINDERS.length + 0.99))).map(
    (text, index) => ({
      id: stableId(`reminder ${key} ${index}`),
      text,
      // Reminders have a date, but no time.
      remindAt: daysAgo(first + index * 4, '00:00'),
      isDone: first + index * 4 > 8,
    }),
  );
}

export function createCoachingRecords(seed: ClientSeed): CoachingRecords {
  const {week, isWithoutPlans, isPending} = seed;
  // Clients in their first week have no notes yet, and so no mentions either.
  const notes = week > 1 ? createNotes(seed) : [];
  return {
    isSetUp: !isWithoutPlans,
    followUps: {
      mealPlanReview: !isPending && (week === 3 || week === 8 || week === 11),
      workoutPlanReview: !isPending && (week === 5 || week === 8),
    },
    note: week > 1 ? 'Prefers short messages. Travels every other Thursday.' : '',
    notes,
    reminders: createReminders(seed),
    mentions: notes.flatMap(note => createMentions(note)),
  };
}

const DAY = 24 * 60 * 60 * 1000;
/**
 * One millisecond before the next midnight, so a reminder for later today already counts as due.
 */
const endOfToday = () => time(daysAgo(-1, '00:00')) - 1;

const hasUnreadMessage = ({messages}: Client) => messages.some(({isFromCoach, readAt}) => !isFromCoach && !readAt);
export const hasUnreadMeasurement = ({measurements}: Client) =>
  measurements.some(({coachFormResponseId, readAt}) => coachFormResponseId && !readAt);
export const hasDueReminder = ({reminders}: Client) =>
  reminders.some(({isDone, remindAt}) => !isDone && time(remindAt) <= endOfToday());
/**
 * The start is inclusive and the end exclusive. A period without an end stays active once it has
 * begun.
 */
const isActive = ({period}: Client) =>
  time(period.startAt) <= Date.now() && (!period.endAt || time(period.endAt) > Date.now());
/**
 * The newest measurement by measuring date, but the time at which it was entered. Undefined if
 * there are none.
 */
const latestMeasurement = ({measurements}: Client) => measurements[0]?.createdAt;
const needsFollowUp = ({followUps}: Client) => followUps.mealPlanReview || followUps.workoutPlanReview;

/**
 * The mapped type requires a function for each filter value. The client list combines the chosen
 * filters with "and", so contradictory ones give an empty list.
 */
export const FILTERS: {[Filter in ClientListFilter]: (client: Client) => boolean} = {
  active: isActive,
  // Checking the start keeps future clients out; they belong to willStart.
  inactive: client => !isActive(client) && time(client.period.startAt) < Date.now(),
  willStart: ({period}) => time(period.startAt) > Date.now(),
  expiresSoon: client => isActive(client) && time(client.period.endAt) - Date.now() < 21 * DAY,
  pending: ({accountId}) => !accountId,
  bootcamp: ({period}) => period.productType === 'bootcamp',
  packageProduct: ({period}) => period.productType === 'packageProduct',
  chatEnabled: ({profile}) => !!profile.settings?.chatEnabled,
  chatMessage: ({messages}) => messages.length > 0,
  unreadMessage: hasUnreadMessage,
  noUnreadMessage: client => !hasUnreadMessage(client),
  newMeasurement: hasUnreadMeasurement,
  allExceptNewMeasurement: client => !hasUnreadMeasurement(client),
  exceededMeasurementDelayThreshold: client => Date.now() - time(latestMeasurement(client)) > 10 * DAY,
  // Exactly 10 days still counts as not exceeded.
  notExceededMeasurementDelayThreshold: client => Date.now() - time(latestMeasurement(client)) <= 10 * DAY,
  dueReminder: hasDueReminder,
  followup: needsFollowUp,
  newFollowUp: needsFollowUp,
  missingPaymentInfo: ({subscription}) => !subscription,
  // A client without a subscription is not an error here but falls under missingPaymentInfo.
  paymentError: ({subscription}) => subscription?.status === 'past_due' || subscription?.status === 'unpaid',
};

/**
 * Each function returns a timestamp, and sortClients treats 0 as having no value.
 */
const ORDERS: Record<string, (client: Client) => number> = {
  recentMessage: ({messages}) => time(messages[0]?.createdAt),
  latest_measurement_at: client => time(latestMeasurement(client)),
  remind_at: ({reminders}) => {
    const open = reminders.filter(({isDone}) => !isDone).map(({remindAt}) => time(remindAt));
    // Math.min of an empty list is Infinity, which would pass for a real date, so 0 is returned
    // instead.
    return open.length > 0 ? Math.min(...open) : 0;
  },
};

/** Clients without a value come last in both directions. */
export function sortClients(clients: Client[], orderBy?: string | null, direction?: string | null) {
  const order = ORDERS[orderBy ?? ''];
  if (!order) return clients;
  // Any direction other than 'asc' sorts descending.
  const sign = direction === 'asc' ? 1 : -1;
  // For the places 0, 300 and 100, descending gives 300, 100, 0 and ascending gives 100, 300, 0.
  // The sign applies to the second comparison alone, and map makes a new array, so the one passed
  // in keeps its order.
  return clients
    .map(client => ({client, place: order(client)}))
    .sort((a, b) => Number(!a.place) - Number(!b.place) || sign * (a.place - b.place))
    .map(({client}) => client);
}
