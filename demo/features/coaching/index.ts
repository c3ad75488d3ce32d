/*
 * Serves the coach's side of the demo: team, leads, client list, notes, reminders and mentions.
 * Most resolvers first find the record through a helper that looks among the signed-in coach's own
 * clients or leads, then change the stored object in place, so later queries see the change.
 * Fields shared with the client's own view return null or an empty list when the context has a
 * client, which keeps coaching data on the coach's side. The notifications at the end simulate
 * events by writing to the same store.
 */
import {
  assignDefined,
  clientById,
  findOrThrow,
  removeOrThrow,
  requireCoach,
  resolveFromClient,
  throwGraphQLError,
} from '../../access';
import type {DemoContext} from '../../context';
import {iso, now, time} from '../../dates';
import type {DemoFeature} from '../../feature';
import {newId} from '../../ids';
import type {Account} from '../../people';
import type {Coach, Profile, Resolvers, TeamMember} from '../../resolverTypes.generated';
import type {Client, DemoStore} from '../../store';

import {addMessage, page} from '../messenger';
import {
  createMentions,
  createTeam,
  FILTERS,
  hasDueReminder,
  hasUnreadMeasurement,
  noteOf,
  sortClients,
} from './clients';
import {type CoachLead, createLeads, createNewLead, createSubscription} from './leads';

export {type CoachingRecords, createCoachingRecords} from './clients';
export {generateLeads} from './leads';

interface CoachingData {
  /** Newest first */
  leads: CoachLead[];
  /**
   * One list for all coaches, told apart by coachId.
   */
  team: (TeamMember & {coachId: string})[];
}

export const createCoachingData = (coaches: Coach[], owner: Account): CoachingData => ({
  leads: coaches.flatMap(createLeads),
  team: createTeam(coaches, owner),
});

/**
 * Carries just the id and the profile. The Client resolvers below use the id to look up the stored
 * record for their other fields.
 */
export const asClient = (client: Client) => ({__typename: 'Client' as const, id: client.id, profile: client.profile});

/**
 * Returns the owner along with the note, because removing a note or updating its mentions happens
 * on the client.
 */
const findNote = (context: DemoContext, id: string) => {
  const {id: coachId} = requireCoach(context);
  // A note of another coach's client gives the same NOT_FOUND as an unknown id.
  const owner =
    context.store.clients.find(client => client.coachId === coachId && client.notes.some(note => note.id === id)) ??
    throwGraphQLError('No such note', 'NOT_FOUND');
  return {owner, note: findOrThrow(owner.notes, id, 'note')};
};

/**
 * Returns the whole stored list that contains the reminder, not the reminder itself, so that one
 * caller can pick it and another can remove it.
 */
const findReminder = (context: DemoContext, id: string) => {
  const {id: coachId} = requireCoach(context);
  const owner = context.store.clients.find(
    client => client.coachId === coachId && client.reminders.some(reminder => reminder.id === id),
  );
  return owner?.reminders ?? throwGraphQLError('No such reminder', 'NOT_FOUND');
};

/**
 * Filtering by coach first means that another coach's lead is treated like one that does not
 * exist.
 */
const findLead = (context: DemoContext, id: string) => {
  const coach = requireCoach(context);
  return findOrThrow(
    context.store.leads.filter(({coachId}) => coachId === coach.id),
    id,
    'lead',
  );
};

/**
 * fullName is stored, not computed on reading, so call this after each change of the names.
 * Filtering leaves no stray space if one is missing: "Elin" without a last name stays "Elin".
 */
const rename = (profile: Profile) =>
  Object.assign(profile, {fullName: [profile.firstName, profile.lastName].filter(Boolean).join(' ')});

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
    leadList: (_, {first, offset, filters, filterByTags}, context) => {
      const coach = requireCoach(context);
      // An empty or missing list of filters lets everything through. A lead without a state
      // matches a filter of null, and one matching tag is enough.
      const leads = context.store.leads.filter(
        ({coachId, state, profile}) =>
          coachId === coach.id &&
          (!filters?.length || filters.includes(state ?? null)) &&
          (!filterByTags?.length || profile?.tags?.some(({id}) => filterByTags.includes(id))),
      );
      // Without arguments this is the first 50. An offset of 40 with first 20 gives the leads at
      // index 40 to 59.
      return {leads: leads.slice(offset ?? 0, (offset ?? 0) + (first ?? 50))};
    },
  },
  Coach: {
    clients: (
      {id},
      {first, after, filters, includeTags, excludeTags, filterByFollowUp, search, orderBy, orderBySort},
      context,
    ) => {
      requireCoach(context);
      // One shared tag is enough, both for including and for excluding.
      const hasTag = ({profile}: Client, tags: readonly string[]) => !!profile.tags?.some(tag => tags.includes(tag.id));
      // Either type of review qualifies if it is both requested and waiting, so a client with both
      // plans due appears for each.
      const isAwaited = ({followUps: {mealPlanReview, workoutPlanReview}}: Client) =>
        (filterByFollowUp?.meals && mealPlanReview) || (filterByFollowUp?.workouts && workoutPlanReview);
      // The conditions are joined with "and". An empty search matches everyone, since each string
      // contains the empty string; otherwise it looks in the name and the email, ignoring case.
      const clients = context.store.clients.filter(
        client =>
          client.coachId === id &&
          !!(filters ?? []).every(filter => FILTERS[filter](client)) &&
          (!includeTags?.length || hasTag(client, includeTags)) &&
          (!excludeTags?.length || !hasTag(client, excludeTags)) &&
          // The app always sends the types of review, but they only apply to this filter.
          (!filterByFollowUp || !filters?.includes('newFollowUp') || isAwaited(client)) &&
          `${client.profile.fullName} ${client.profile.email}`
            .toLowerCase()
            .includes((search ?? '').trim().toLowerCase()),
      );
      // Sorting has to come before paging, or each page would be ordered only within itself.
      return page(sortClients(clients, orderBy, orderBySort).map(asClient), first, after);
    },
  },
  Client: {
    isSetup: ({id}, _, context) => clientById(context, id).isSetUp,
    // A client is pending until an account is linked.
    isPending: ({id}, _, context) => !clientById(context, id).accountId,
    hasDueReminder: ({id}, _, context) => hasDueReminder(clientById(context, id)),
    hasUnreadMeasurement: ({id}, _, context) => hasUnreadMeasurement(clientById(context, id)),
    followUpTypes: ({id}, _, context) => clientById(context, id).followUps,
  },
  AccountProfile: {
    // A coach sees the mentions of their own account across the coach's clients. Resolved and
    // archived ones are included and carry their dates.
    mentions: (_, __, {client, store, coachId, account}) =>
      client
        ? []
        : store.clients
            .filter(one => one.coachId === coachId)
            .flatMap(({mentions}) => mentions.filter(({accountId}) => accountId === account?.id)),
  },
  Profile: {
    note: resolveFromClient(({note}, _, {client}) => (client ? null : note)),
    notes: resolveFromClient(({notes}, _, {client}) => (client ? [] : notes)),
    lead: resolveFromClient(({coachId, profile: {email}}, _, {client, store}) =>
      client ? null : store.leads.find(lead => lead.coachId === coachId && lead.profile?.email === email),
    ),
    reminders: resolveFromClient(({reminders}, {includeDone, sortOrder, limit}, {client}) => {
      // The first argument of the callback is the client whose profile is read; this one comes
      // from the context and is set when a client is looking.
      if (client) return [];
      const direction = sortOrder === 'DESC' ? -1 : 1;
      // The filter creates a new array, so sorting does not reorder the stored reminders. Without
      // a limit the slice runs to the end.
      return reminders
        .filter(({isDone}) => includeDone || !isDone)
        .sort((a, b) => direction * (time(a.remindAt) - time(b.remindAt)))
        .slice(0, limit ?? undefined);
    }),
  },
  Mutation: {
    profileUpdateNote: (_, {profileId, note}, context) => {
      requireCoach(context);
      const client = clientById(context, profileId);
      client.note = note;
      return {profile: client.profile};
    },
    profileReminderCreate: (_, {input: {profileId, text, remindAt}}, context) => {
      requireCoach(context);
      if (!text.trim()) throwGraphQLError('A reminder needs a text');
      // Appended without sorting, as Profile.reminders orders them on reading.
      const reminder = {id: newId(), text, remindAt: iso(remindAt), isDone: false};
      clientById(context, profileId).reminders.push(reminder);
      return {reminder};
    },
    // The id is taken out of the changes and used for the lookup alone. A missing remindAt is
    // passed on as undefined instead of going through iso.
    profileReminderUpdate: (_, {input: {id, remindAt, ...changes}}, context) => ({
      reminder: assignDefined(findOrThrow(findReminder(context, id), id), {
        ...changes,
        remindAt: remindAt ? iso(remindAt) : undefined,
      }),
    }),
    // findReminder returns the client's own array, so removing from it takes effect in the store.
    profileReminderDelete: (_, {id}, context) => ({success: !!removeOrThrow(findReminder(context, id), id)}),
    createNote: (_, {input: {profileId, content}}, context) => {
      requireCoach(context);
      if (!content.trim()) throwGraphQLError('A note needs a text');
      const note = noteOf(context.account!, {id: newId(), content, createdAt: now()});
      const client = clientById(context, profileId);
      // Put first, ahead of the existing notes. Its mentions go to the client's separate list.
      client.notes.unshift(note);
      client.mentions.push(...createMentions(note));
      return note;
    },
    updateNote: (_, {input: {id, content}}, context) => {
      if (!content.trim()) throwGraphQLError('A note needs a text');
      const {owner, note} = findNote(context, id);
      // The new content must be in place before createMentions reads it on the next line.
      Object.assign(note, {content, updatedAt: now()});
      // Passing the existing mentions prevents duplicates: if a note mentioning one colleague now
      // mentions two, one mention is added. A name taken out of the text keeps its mention.
      owner.mentions.push(...createMentions(note, owner.mentions));
      return note;
    },
    archiveNote: (_, {id}, context) => {
      const {owner} = findNote(context, id);
      // The note itself is removed below, but its mentions stay on the client, so they are marked
      // as archived here.
      for (const mention of owner.mentions) if (mention.noteId === id) mention.archivedAt = now();
      return removeOrThrow(owner.notes, id);
    },
    togglePinNote: (_, {id}, context) => {
      const {note} = findNote(context, id);
      return Object.assign(note, {pinnedAt: note.pinnedAt ? null : now()});
    },
    createNoteCategory: (_, {noteId, category}, context) => {
      const {note} = findNote(context, noteId);
      const created = {id: newId(), noteId, category};
      // Handles a note whose categories are null. The same category can be added twice, each time
      // with its own id.
      note.categories = [...(note.categories ?? []), created];
      return created;
    },
    resolveMention: (_, {mentionId}, context) => {
      requireCoach(context);
      // flatMap builds a new list of the same objects, so the assignment changes the stored
      // mention.
      return Object.assign(
        findOrThrow(
          context.store.clients.flatMap(({mentions}) => mentions),
          mentionId,
          'mention',
        ),
        {resolvedAt: now()},
      );
    },
    leadUpdate: (_, {input: {id, state, profile}}, context) => {
      const lead = findLead(context, id);
      if (state) lead.state = state;
      // The full name is rebuilt after the profile has its new values. For a lead without a
      // profile, the profile input is ignored.
      if (profile && lead.profile) rename(assignDefined(lead.profile, profile));
      return lead;
    },
    leadStateUpdate: (_, {leadId, state}, context) => {
      const lead = findLead(context, leadId);
      // The comment has to be written before the assignment below, since it reads the old state:
      // "Moved from OfferSent to" needs the state that is about to be replaced. leadUpdate changes
      // the state without such a comment.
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
    // Whatever is not the lead, the start or the offer ends up in person and is copied to the
    // profile.
    createUpdateClientProductOfferForLead: (_, {input: {leadId, startAt, offerDetails, ...person}}, context) => {
      const lead = findLead(context, leadId);
      const {monthlyAmount, currency, duration, minCommitment, paymentCycle} = offerDetails;
      // Checked before anything changes, so a refused offer leaves the lead as it was.
      if (monthlyAmount < 1 || duration < 1) throwGraphQLError('An offer needs a price and a duration');
      const profile = lead.profile ?? throwGraphQLError('This lead has no profile');
      rename(assignDefined(profile, person));
      // Each call creates a subscription with a new id and replaces the previous offer. Without a
      // minimum commitment it is 0 months.
      profile.subscription = createSubscription(newId(), {
        monthlyAmount,
        currency,
        months: duration,
        commitment: minCommitment ?? 0,
        paymentCycle,
        startAt: iso(startAt),
      });
      lead.state = 'OfferSent';
      // Sent after the lead has been updated, to the address from the input, with a standard text
      // if the offer has none.
      context.store.mail({
        to: person.email,
        subject: 'Your coaching offer',
        text: offerDetails.offerText ?? 'Here is your offer.',
      });
      return {lead, profile};
    },
  },
};

/** Returns another client each time: the first whose last message is from the coach. */
const findNextSender = ({clients}: DemoStore, {coachId}: Client) => {
  // Pending clients have no account to write from, so they are left out.
  const others = clients.filter(client => client.coachId === coachId && client.accountId);
  // Once a client has written, their newest message is no longer from the coach and the next call
  // moves on. When nobody is left, the first client writes again, so the coach needs at least one
  // with an account.
  return others.find(({messages}) => messages[0]?.isFromCoach) ?? others[0]!;
};

export const coaching: DemoFeature = {
  resolvers,
  notifications: {
    'A client writes (to the coach)': (client, store) => {
      // The client passed in only determines the coach; the message comes from the writer found
      // here.
      const writer = findNextSender(store, client);
      const account = store.accounts.find(({id}) => id === writer.accountId) ?? null;
      // Builds the context by hand, as if the writer were signed in, because no request exists
      // here.
      const context = {store, baseUrl: '', account, client: writer, coachId: writer.coachId};
      addMessage(context, writer, {body: 'Do you have a minute? It is about tomorrow’s session.'});
      return {type: 'newClientMessage', clientProfileId: writer.id};
    },
    'A new lead (for the coach)': (client, store) => {
      const lead = createNewLead(
        store.coaches.find(({id}) => id === client.coachId)!,
        store.leads.length,
      );
      // Added at the front to keep the leads newest first. The list grows with each one, so
      // createNewLead receives a higher number next time.
      store.leads.unshift(lead);
      return {type: 'newLead', leadId: lead.id};
    },
  },
};
