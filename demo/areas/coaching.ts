/*
 * Builds the coach's side of the demo data and resolves it: leads, team, client lists, notes,
 * reminders and mentions. Leads and team members live in the store with a coachId, while notes,
 * reminders, mentions and follow-ups belong to a single client. Many mutations first find their
 * record through a helper that starts from the signed-in coach, then change the stored object in
 * place, so the next query sees the result. The client list combines predicates from FILTERS with
 * an optional order from ORDERS, and hands out slim objects whose remaining fields are looked up
 * again by id.
 */
import {asCoach, change, clientById, find, ofClient, refuse, remove} from '../access';
import type {Area} from '../area';
import type {DemoContext} from '../context';
import {idOf, newId} from '../ids';
import {daysAgo, iso, now, time} from '../moments';
import type {Account, Newcomer} from '../people';
import type {
  ClientListFilter,
  Coach,
  Lead,
  LeadState,
  Note,
  ProfileReminder,
  Resolvers,
  TeamMember,
} from '../resolverTypes.generated';
import type {Client} from '../store';

import {page} from './messenger';

/**
 * Lists for all coaches together; readers pick their part by coachId.
 */
export interface CoachingData {
  leads: CoachLead[];
  team: (TeamMember & {coachId: string})[];
}

/**
 * The coaching part of one client's record. A mention refers to a note by noteId, so it has to
 * match an id in notes.
 */
export interface CoachingRecords {
  followUps: {mealPlanReview: boolean; workoutPlanReview: boolean};
  note: string;
  notes: Note[];
  reminders: ProfileReminder[];
  mentions: {id: string; noteId: string; resolvedAt: string | null}[];
}

/**
 * Adds the owning coach to the lead itself, which findLead and leadList compare with the signed-in
 * coach.
 */
interface CoachLead extends Lead {
  coachId: string;
}

/**
 * Ids derive from the client's key, so each client needs a key of its own to keep notes and
 * reminders apart.
 */
export const createCoachingRecords = ({key: client, week, owner: author}: Newcomer): CoachingRecords => {
  // Kept in a constant because both the first note and the mention below need the same id.
  const noteId = idOf(`note ${client} 1`);
  // Creation, last update and, for a pinned note, the pin share one date. The note id also goes
  // into its category, which refers back to the note.
  const note = (
    id: string,
    content: string,
    days: number,
    category: 'training' | 'nutrition',
    pinned = false,
  ): Note => ({
    id,
    content,
    author: {
      id: author.id,
      first_name: author.firstName,
      last_name: author.lastName,
      avatar: null,
      coachProfile: {accountId: author.id, displayName: author.firstName},
    },
    categories: [{id: idOf(`category ${id}`), noteId: id, category}],
    createdAt: daysAgo(days),
    updatedAt: daysAgo(days),
    pinnedAt: pinned ? daysAgo(days) : null,
  });
  // Follow-ups depend on the client's week: weeks 3 and 11 ask for a meal plan review, week 5 for
  // a workout plan review. The three reminders cover different cases: one for today at 08:00, one
  // four days ahead and one already done, which never counts as due.
  return {
    followUps: {mealPlanReview: week === 3 || week === 11, workoutPlanReview: week === 5},
    note: 'Prefers short messages. Travels every other Thursday.',
    notes: [
      note(noteId, 'Old knee injury on the left side: no jumping before week 8.', 30, 'training', true),
      note(
        idOf(`note ${client} 2`),
        'Weekend dinners with the family are the hard part. Suggested the plate method.',
        11,
        'nutrition',
      ),
    ],
    reminders: [
      {id: idOf(`reminder ${client} 1`), text: 'Raise the squat weight', remindAt: daysAgo(0, '08:00'), isDone: false},
      {id: idOf(`reminder ${client} 2`), text: 'Ask about the holiday', remindAt: daysAgo(-4, '09:00'), isDone: false},
      {id: idOf(`reminder ${client} 3`), text: 'Send the meal plan', remindAt: daysAgo(9, '09:00'), isDone: true},
    ],
    mentions: [{id: idOf(`mention ${client}`), noteId, resolvedAt: null}],
  };
};

const LEADS: [firstName: string, lastName: string, state: LeadState, daysAgo: number, goal: string][] = [
  ['Noah', 'Berg', 'NewLead', 0, 'Run a half marathon without knee pain'],
  ['Sofia', 'Marin', 'NewLead', 1, 'Feel strong again after pregnancy'],
  ['Jonas', 'Weber', 'Contacted', 3, 'Lose 8 kg before the summer'],
  ['Emma', 'Lund', 'InDialogue', 6, 'Build muscle with three sessions a week'],
  ['Oliver', 'Hart', 'OfferSent', 9, 'Eat better in a busy job'],
  ['Aisha', 'Khan', 'Won', 16, 'Get ready for a trek'],
  ['Lucas', 'Meyer', 'Lost', 25, 'Just looking'],
];

/**
 * Gives one coach a full set of leads, one for each row in LEADS.
 */
const createLeads = (coachId: string): CoachLead[] =>
  LEADS.map(([firstName, lastName, state, days, goal]) => {
    // Joins coach and first name, so the same row yields different ids for different coaches. Two
    // rows with the same first name would collide.
    const key = `${coachId} ${firstName}`;
    // The comment is dated one day after the lead: a lead from 3 days ago has a comment from 2
    // days ago. Leads in the state NewLead get none, which also keeps Noah's row, at 0 days, from
    // having a comment dated tomorrow.
    return {
      id: idOf(`lead ${key}`),
      coachId,
      state,
      note: state === 'InDialogue' ? 'Call on Friday after four.' : '',
      createdAt: daysAgo(days, '10:20'),
      data: {
        goal,
        workout: {experience: 'Some', workoutsPerWeek: 2, location: 'Gym'},
        diet: {preference: 'Everything', allergies: 'None'},
        general: {age: 34, heardFrom: 'A friend'},
      },
      comments:
        state === 'NewLead'
          ? []
          : [
              {
                id: idOf(`comment ${key}`),
                content: 'Friendly first call.',
                authorEmail: 'coach@demo.test',
                createdAt: daysAgo(days - 1, '11:00'),
              },
            ],
      profile: {
        id: idOf(`lead profile ${key}`),
        firstName,
        lastName,
        fullName: `${firstName} ${lastName}`,
        email: `${firstName}.${lastName}@example.test`.toLowerCase(),
        phone: '+45 20 00 00 00',
        country: 'DK',
        locale: 'en-US',
        coachId,
        tags: [],
        subscription: null,
      },
    };
  });

/**
 * Every coach gets the owner and a second member. The owner keeps the same id in each team, while
 * the second member's id is derived from the coach.
 */
export const createCoachingData = (coaches: Coach[], owner: Account): CoachingData => ({
  leads: coaches.flatMap(({id}) => createLeads(id)),
  team: coaches.flatMap(({id: coachId}) =>
    [owner, {id: idOf(`team ${coachId}`), firstName: 'Mikkel'}].map(({id, firstName}) => ({
      coachId,
      id,
      firstName,
      archivedAt: null,
      coachProfile: {accountId: id, displayName: firstName},
    })),
  ),
});

const DAY = 24 * 60 * 60 * 1000;
/**
 * Only messages from the client count; a coach's message that the client has not read does not.
 */
const hasUnreadMessage = ({messages}: Client) => messages.some(({isFromCoach, readAt}) => !isFromCoach && !readAt);
const hasUnreadMeasurement = ({measurements}: Client) => measurements.some(({readAt}) => !readAt);
/**
 * Due means open and with its time reached, so a reminder for later today is not due yet.
 */
const hasDueReminder = ({reminders}: Client) =>
  reminders.some(({isDone, remindAt}) => !isDone && time(remindAt) <= Date.now());
/**
 * The start counts as active and the end does not. A period without an end stays active once it
 * has begun.
 */
const isActive = ({period}: Client) =>
  time(period.startAt) <= Date.now() && (!period.endAt || time(period.endAt) > Date.now());
/**
 * Relies on the measurements being sorted newest first. Gives undefined for a client without
 * measurements.
 */
const latestMeasurement = ({measurements}: Client) => measurements[0]?.createdAt;

/**
 * The mapped type demands a predicate for each ClientListFilter, so a new filter value does not
 * compile until it has one here.
 */
const FILTERS: {[Filter in ClientListFilter]: (client: Client) => boolean} = {
  active: isActive,
  // Requires a past start as well, which separates ended periods from those still to come; the
  // latter belong to willStart.
  inactive: client => !isActive(client) && time(client.period.startAt) < Date.now(),
  willStart: ({period}) => time(period.startAt) > Date.now(),
  // An active client whose period ends in 20 days matches, one with 22 days left does not.
  expiresSoon: client => isActive(client) && time(client.period.endAt) - Date.now() < 21 * DAY,
  pending: ({accountId}) => !accountId,
  bootcamp: ({period}) => period.productType === 'bootcamp',
  packageProduct: ({period}) => period.productType === 'packageProduct',
  chatEnabled: ({profile}) => !!profile.settings?.chatEnabled,
  // Counts messages in either direction, read or unread.
  chatMessage: ({messages}) => messages.length > 0,
  unreadMessage: hasUnreadMessage,
  noUnreadMessage: client => !hasUnreadMessage(client),
  newMeasurement: hasUnreadMeasurement,
  allExceptNewMeasurement: client => !hasUnreadMeasurement(client),
  // Measured from when the latest entry was created: 11 days ago exceeds the threshold, 9 days ago
  // does not.
  exceededMeasurementDelayThreshold: client => Date.now() - time(latestMeasurement(client)) > 10 * DAY,
  notExceededMeasurementDelayThreshold: client => Date.now() - time(latestMeasurement(client)) <= 10 * DAY,
  dueReminder: hasDueReminder,
  followup: ({followUps}) => followUps.mealPlanReview || followUps.workoutPlanReview,
  newFollowUp: ({followUps}) => followUps.mealPlanReview || followUps.workoutPlanReview,
  // Tests for a missing subscription; one with failed payments is found by paymentError instead.
  missingPaymentInfo: ({subscription}) => !subscription,
  paymentError: ({subscription}) => subscription?.status === 'past_due' || subscription?.status === 'unpaid',
};

/**
 * Keys are the values accepted as orderBy. Each function gives a number, which the client list
 * compares in either direction.
 */
const ORDERS: Record<string, (client: Client) => number> = {
  // Reads the first message, so the order is right only while messages are kept newest first.
  recentMessage: ({messages}) => time(messages[0]?.createdAt),
  latest_measurement_at: client => time(latestMeasurement(client)),
  remind_at: ({reminders}) => time(reminders.find(({isDone}) => !isDone)?.remindAt),
};

/**
 * Passes on just the id and profile. The resolvers under Client use that id to fetch the full
 * record when a further field is asked for.
 */
export const asClient = (client: Client) => ({__typename: 'Client' as const, id: client.id, profile: client.profile});

/**
 * Searches only the clients of the signed-in coach, so another coach's note gives the same 'No
 * such note' as an unknown id. The owner is returned too, because archiving needs the list that
 * holds the note.
 */
const findNote = (context: DemoContext, id: string) => {
  const {id: coachId} = asCoach(context);
  const owner =
    context.store.clients.find(client => client.coachId === coachId && client.notes.some(note => note.id === id)) ??
    refuse('No such note', 'NOT_FOUND');
  return {owner, note: find(owner.notes, id, 'note')};
};

/**
 * Returns the whole list that contains the reminder, not the reminder itself, so that callers can
 * either find it there or remove it.
 */
const findReminder = (context: DemoContext, id: string) => {
  const {id: coachId} = asCoach(context);
  const owner = context.store.clients.find(
    client => client.coachId === coachId && client.reminders.some(reminder => reminder.id === id),
  );
  return owner?.reminders ?? refuse('No such reminder', 'NOT_FOUND');
};

/**
 * Narrows to the coach's own leads before the search, so a lead of another coach counts as not
 * found.
 */
const findLead = (context: DemoContext, id: string) => {
  const coach = asCoach(context);
  return find(
    context.store.leads.filter(({coachId}) => coachId === coach.id),
    id,
    'lead',
  );
};

/**
 * Signs the comment with the email of the account that makes the request.
 */
const comment = (context: DemoContext, content: string) => ({
  id: newId(),
  content,
  authorEmail: context.account?.email,
  createdAt: now(),
});

const resolvers: Resolvers = {
  Query: {
    getTeamMembersByCoach: (_, {coachId}, {store}) => store.team.filter(member => member.coachId === coachId),
    lead: (_, {id}, context) => findLead(context, id),
    leadList: (_, {first, offset, filters}, context) => {
      const coach = asCoach(context);
      // No filters, or an empty list of them, lets every state through. A lead without a state is
      // compared as null.
      const leads = context.store.leads.filter(
        ({coachId, state}) => coachId === coach.id && (!filters?.length || filters.includes(state ?? null)),
      );
      // Starts at 0 and takes 50 by default; offset 50 with first 25 gives positions 50 to 74.
      return {leads: leads.slice(offset ?? 0, (offset ?? 0) + (first ?? 50))};
    },
  },
  Coach: {
    clients: (
      {id},
      {first, after, filters, includeTags, excludeTags, filterByFollowUp, search, orderBy, orderBySort},
      context,
    ) => {
      asCoach(context);
      // One shared tag is enough. Thus includeTags asks for at least one of its tags, and
      // excludeTags drops a client who has any of its tags.
      const hasTag = ({profile}: Client, tags: readonly string[]) => !!profile.tags?.some(tag => tags.includes(tag.id));
      // An orderBy that is not in ORDERS gives undefined, and the clients then stay in store
      // order.
      const order = ORDERS[orderBy ?? ''];
      // All conditions must hold together, including each of the filters. The search ignores case
      // and looks in the name and email joined by a space, so it can match part of either.
      const clients = context.store.clients.filter(
        client =>
          client.coachId === id &&
          !!(filters ?? []).every(filter => FILTERS[filter](client)) &&
          (!includeTags?.length || hasTag(client, includeTags)) &&
          (!excludeTags?.length || !hasTag(client, excludeTags)) &&
          (!filterByFollowUp?.meals || client.followUps.mealPlanReview) &&
          (!filterByFollowUp?.workouts || client.followUps.workoutPlanReview) &&
          `${client.profile.fullName} ${client.profile.email}`
            .toLowerCase()
            .includes((search ?? '').trim().toLowerCase()),
      );
      // Sorts the new array made by filter, so the store keeps its own order. Anything other than
      // 'asc' sorts from high to low.
      if (order) clients.sort((a, b) => (orderBySort === 'asc' ? order(a) - order(b) : order(b) - order(a)));
      return page(clients.map(asClient), first, after);
    },
  },
  Client: {
    isSetup: ({id}, _, context) => !!clientById(context, id).accountId,
    isPending: ({id}, _, context) => !clientById(context, id).accountId,
    hasDueReminder: ({id}, _, context) => hasDueReminder(clientById(context, id)),
    hasUnreadMeasurement: ({id}, _, context) => hasUnreadMeasurement(clientById(context, id)),
    followUpTypes: ({id}, _, context) => clientById(context, id).followUps,
  },
  AccountProfile: {
    // A request made as a client gets an empty list; a coach gets the mentions of all their
    // clients, resolved ones included.
    mentions: (_, __, {client, store, coachId}) =>
      client ? [] : store.clients.filter(one => one.coachId === coachId).flatMap(({mentions}) => mentions),
  },
  Profile: {
    note: ofClient(({note}, _, {client}) => (client ? null : note)),
    notes: ofClient(({notes}, _, {client}) => (client ? [] : notes)),
    reminders: ofClient(({reminders}, {includeDone, sortOrder, limit}, {client}) => {
      // Reminders are for the coach, so a client sees none, even on their own profile.
      if (client) return [];
      const direction = sortOrder === 'DESC' ? -1 : 1;
      // Filtering first creates a new array, so neither the sort nor the limit touches the stored
      // list.
      return reminders
        .filter(({isDone}) => includeDone || !isDone)
        .sort((a, b) => direction * (time(a.remindAt) - time(b.remindAt)))
        .slice(0, limit ?? undefined);
    }),
  },
  Mutation: {
    profileUpdateNote: (_, {profileId, note}, context) => {
      asCoach(context);
      const client = clientById(context, profileId);
      client.note = note;
      return {profile: client.profile};
    },
    profileReminderCreate: (_, {input: {profileId, text, remindAt}}, context) => {
      asCoach(context);
      // Checked before anything is stored; a text of only spaces is refused as well.
      if (!text.trim()) refuse('A reminder needs a text');
      const reminder = {id: newId(), text, remindAt: iso(remindAt), isDone: false};
      clientById(context, profileId).reminders.push(reminder);
      return {reminder};
    },
    // The date is taken out of the changes because it has to pass through iso, and only when one
    // was sent.
    profileReminderUpdate: (_, {input: {id, remindAt, ...changes}}, context) => ({
      reminder: change(find(findReminder(context, id), id), {
        ...changes,
        remindAt: remindAt ? iso(remindAt) : undefined,
      }),
    }),
    profileReminderDelete: (_, {id}, context) => ({success: !!remove(findReminder(context, id), id)}),
    createNote: (_, {input: {profileId, content}}, context) => {
      asCoach(context);
      // Relies on asCoach above having refused requests without a coach's account.
      const {id, firstName, lastName} = context.account!;
      if (!content.trim()) refuse('A note needs a text');
      const note: Note = {
        id: newId(),
        content,
        author: {id, first_name: firstName, last_name: lastName, coachProfile: {accountId: id, displayName: firstName}},
        categories: [],
        createdAt: now(),
        updatedAt: now(),
        pinnedAt: null,
      };
      // New notes go to the front, so the list shows the latest one first.
      clientById(context, profileId).notes.unshift(note);
      return note;
    },
    updateNote: (_, {input: {id, content}}, context) =>
      Object.assign(findNote(context, id).note, {content, updatedAt: now()}),
    // Takes the note out of the client's list altogether; no archived flag is kept.
    archiveNote: (_, {id}, context) => remove(findNote(context, id).owner.notes, id),
    togglePinNote: (_, {id}, context) => {
      const {note} = findNote(context, id);
      return Object.assign(note, {pinnedAt: note.pinnedAt ? null : now()});
    },
    createNoteCategory: (_, {noteId, category}, context) => {
      const {note} = findNote(context, noteId);
      const created = {id: newId(), noteId, category};
      note.categories = [...(note.categories ?? []), created];
      return created;
    },
    resolveMention: (_, {mentionId}, context) => {
      asCoach(context);
      return Object.assign(
        find(
          context.store.clients.flatMap(({mentions}) => mentions),
          mentionId,
          'mention',
        ),
        {resolvedAt: now()},
      );
    },
    leadUpdate: (_, {input: {id, state, profile}}, context) => {
      const lead = findLead(context, id);
      // Changes the state without leaving a comment, unlike leadStateUpdate.
      if (state) lead.state = state;
      if (profile && lead.profile) {
        change(lead.profile, profile);
        // The full name is stored separately, so it has to be rebuilt after the name parts have
        // changed.
        lead.profile.fullName = `${lead.profile.firstName} ${lead.profile.lastName}`;
      }
      return lead;
    },
    leadStateUpdate: (_, {leadId, state}, context) => {
      const lead = findLead(context, leadId);
      // The comment must be built before the new state is assigned, since it quotes the old one.
      // In reverse order, a move from Contacted to Won would read 'Moved from Won to Won'.
      lead.comments = [...(lead.comments ?? []), comment(context, `Moved from ${lead.state} to ${state}`)];
      return {lead: Object.assign(lead, {state})};
    },
    leadNoteUpdate: (_, {leadId, note}, context) => Object.assign(findLead(context, leadId), {note}),
    leadAddComment: (_, {leadId, content}, context) => {
      const lead = findLead(context, leadId);
      const added = comment(context, content);
      lead.comments = [...(lead.comments ?? []), added];
      return added;
    },
    createUpdateClientProductOfferForLead: (_, {input: {leadId, startAt, offerDetails, ...person}}, context) => {
      const lead = findLead(context, leadId);
      const {monthlyAmount, currency, duration, minCommitment, paymentCycle} = offerDetails;
      // A price of 0 is allowed, a duration below 1 is not. This check runs before the lead is
      // touched, so a refused offer leaves no half-made changes.
      if (monthlyAmount < 0 || duration < 1) refuse('An offer needs a price and a duration');
      const profile = lead.profile ?? refuse('This lead has no profile');
      change(profile, person);
      // Replaces any earlier subscription on the profile. The new one is inactive with a single
      // pending instalment, due on the day the period starts.
      profile.subscription = {
        id: newId(),
        status: 'inactive',
        monthlyAmount,
        currency,
        installments: [{id: newId(), status: 'pending', isFirstPayment: true, dueDate: iso(startAt)}],
        clientPeriod: {
          id: newId(),
          startAt: iso(startAt),
          durationMonths: duration,
          minimumCommitment: minCommitment,
          paymentCycle,
        },
      };
      lead.state = 'OfferSent';
      // Sent last, once the offer is stored, with a standard text when the coach wrote none.
      context.store.mail({
        to: person.email,
        subject: 'Your coaching offer',
        text: offerDetails.offerText ?? 'Here is your offer.',
      });
      return {lead, profile};
    },
  },
};

export const coaching: Area = {resolvers};
