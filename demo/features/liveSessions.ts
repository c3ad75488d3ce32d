/*
 * Keeps the coaches' live sessions in the store and lets a coach schedule, start and end them
 * while members join and chat. A session's phase follows from its times: without `startAt` it is
 * scheduled, with `startAt` alone it is running, and with `endAt` it is over. Resolvers find a
 * session by id among those of the context's coach, so another coach's session is reported as not
 * found. A chat message is first stored with its session and then passed to the open streams that
 * follow it.
 */
import {
  account,
  assignDefined,
  findOrThrow,
  removeOrThrow,
  requireCoach,
  requireSelectedCoach,
  throwGraphQLError,
} from '../access';
import type {DemoContext} from '../context';
import {daysAgo, isWithin, minutesAgo, now, time} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import {COACHES} from '../people';
import {imageFile} from '../pictures';
import type {Coach, LiveSession, LiveSessionMessage, Resolvers} from '../resolverTypes.generated';

/**
 * Adds the server's own state to the GraphQL type.
 */
interface Live extends LiveSession {
  chat: LiveSessionMessage[];
  /**
   * Holds account ids. As it is a set, somebody who joins twice is counted once in `memberCount`.
   */
  joined: Set<string>;
}

interface LiveSessionData {
  liveSessions: Live[];
  /** Open chat streams with the id of their live session */
  chatListeners: Map<(message: LiveSessionMessage) => void, string>;
}

const AUDIENCE = ['Ida', 'Noah', 'Freja', 'Sofia', 'Jonas', 'Maximiliane', 'Oskar'];
const LINES = [
  'Good evening everybody!',
  'Can you hear it too? The sound is fine here.',
  'What do you eat before a morning run?',
  'I always skip breakfast when the kids are late for school. Any idea that takes less than five minutes and isn’t toast?',
  'Overnight oats!',
  '👏👏👏',
  'How much protein is enough on a rest day?',
  'Thanks, that helps a lot.',
  'Could you show the shopping list again?',
];

const sampleMessage = (coachId: string, index: number): LiveSessionMessage => {
  // Steps of 5 through 7 names visit each name once before one repeats: indexes 0, 1 and 2 give
  // Ida, Maximiliane and Sofia.
  const name = AUDIENCE[(index * 5) % AUDIENCE.length]!;
  // Goes by message, not by person: Ida has no picture at index 0 but has one at index 7.
  const hasPicture = index % 3 > 0;
  // Messages are 12 seconds apart, oldest first: index 0 is 14 minutes old and index 59 is 2.2
  // minutes old. The avatar is a relative path here, because no request and so no base URL exists
  // yet.
  return {
    id: stableId(`live message ${coachId} ${index}`),
    createdAt: minutesAgo(14 - index / 5),
    text: LINES[index % LINES.length],
    profile: {name, avatar: hasPicture ? `/files/${imageFile('person', name).id}?width=72&height=72` : null},
  };
};

/** Sets the credentials of the video channel, as the server does at the start. */
const startLive = (live: Live) =>
  Object.assign(live, {startAt: now(), token: 'demo', channelName: `live-${live.id.slice(0, 8)}`});

/** Scheduled for tomorrow evening, except for North Peak, which is live with a busy chat. */
function createLiveSession({id: coachId}: Coach): Live {
  const live: Live = {
    id: stableId(`live ${coachId}`),
    coachId,
    name: 'Your questions: eating on busy days',
    scheduledAt: daysAgo(-1, '19:00'),
    startAt: null,
    endAt: null,
    token: null,
    channelName: null,
    chat: [],
    joined: new Set(),
  };
  if (coachId !== COACHES.northPeak) return live;
  const chat = Array.from({length: 60}, (_, index) => sampleMessage(coachId, index));
  // `startLive` sets `startAt` to the present, so the assignment after it must move it back. The
  // session then begins together with its first sample message, one minute after the scheduled
  // time.
  return Object.assign(startLive(live), {scheduledAt: minutesAgo(15), startAt: minutesAgo(14), chat});
}

export const createLiveSessionData = (coaches: Coach[]): LiveSessionData => ({
  liveSessions: coaches.map(createLiveSession),
  chatListeners: new Map(),
});

const findLive = (context: DemoContext, id: string) =>
  findOrThrow(
    context.store.liveSessions.filter(({coachId}) => coachId === context.coachId),
    id,
    'live session',
  );

/**
 * `findLive` alone would also serve a client, so the mutations that manage a session go through
 * this check.
 */
function findLiveAsCoach(context: DemoContext, id: string) {
  requireCoach(context);
  return findLive(context, id);
}

/** Sends a push notification to the coach's clients. */
const notifyClients = ({store, coachId}: DemoContext, data: {type: string; id: string}) =>
  store.pushService.notify(
    store.clients.filter(client => client.coachId === coachId).map(({accountId}) => accountId),
    data,
  );

const resolvers: Resolvers = {
  Query: {
    liveSession: (_, {id}, context) => findLive(context, id),
  },
  Coach: {
    // A coach has at most one session that hasn't ended, since `createLiveSession` refuses a
    // second. Ended ones stay in the store and are skipped here.
    liveSession: ({id}, _, {store}) => store.liveSessions.find(({coachId, endAt}) => coachId === id && !endAt) ?? null,
  },
  LiveSession: {
    memberCount: ({id}, _, context) => findLive(context, id!).joined.size,
    messages: ({id}, {input}, context) =>
      findLive(context, id!).chat.filter(({createdAt}) => isWithin(createdAt, null, input?.until)),
  },
  LiveSessionMessageProfile: {
    // Seeded messages hold a relative path and get the base URL here. Sent messages already
    // contain it and pass unchanged.
    avatar: ({avatar}, _, {baseUrl}) => (avatar?.startsWith('/') ? `${baseUrl}${avatar}` : (avatar ?? null)),
  },
  Mutation: {
    createLiveSession: (_, {input: {name, scheduledAt}}, context) => {
      const {id: coachId} = requireCoach(context);
      // Allows one minute of tolerance: a time 30 seconds ago is accepted, and one two minutes ago
      // is refused.
      if (time(scheduledAt) < Date.now() - 60_000) throwGraphQLError('A live session cannot be scheduled in the past');
      if (context.store.liveSessions.some(live => live.coachId === coachId && !live.endAt))
        throwGraphQLError('Another session is already scheduled');
      const live: Live = {
        id: newId(),
        coachId,
        name,
        scheduledAt: new Date(scheduledAt).toISOString(),
        chat: [],
        joined: new Set(),
      };
      // Both checks come before this line, so a refused session is neither stored nor announced.
      context.store.liveSessions.push(live);
      notifyClients(context, {type: 'liveSessionScheduled', id: live.id});
      return live;
    },
    updateLiveSession: (_, {input: {id, name}}, context) => assignDefined(findLiveAsCoach(context, id), {name}),
    // Takes the session out of the store, whereas `endLiveSession` keeps it with an end time. The
    // lookup comes first because the removal works on the sessions of all coaches.
    archiveLiveSession: (_, {id}, context) =>
      removeOrThrow(context.store.liveSessions, findLiveAsCoach(context, id).id),
    startLiveSession: (_, {id}, context) => {
      // The channel's credentials are set before the push goes out, so a client that reacts at
      // once finds them.
      const live = startLive(findLiveAsCoach(context, id));
      notifyClients(context, {type: 'liveSessionStarting', id});
      return live;
    },
    endLiveSession: (_, {id}, context) => Object.assign(findLiveAsCoach(context, id), {endAt: now()}),
    joinLiveSession: (_, {input: {liveSessionId}}, context) => {
      const me = account(context).id;
      const {joined, startAt, endAt} = findLive(context, liveSessionId);
      if (!startAt || endAt) throwGraphQLError('The session is not running');
      joined.add(me);
      // Reads the first six characters of the account id as a hexadecimal number, so that `0000ff`
      // gives 255. The result is the same at each join and at most 16777215. The id must therefore
      // begin with hexadecimal digits.
      return {id: stableId(`live member ${me}`), agoraUid: parseInt(me.slice(0, 6), 16)};
    },
    leaveLiveSession: (_, {input: {liveSessionId}}, context) => {
      // Leaving without having joined changes nothing, and it also works after the session has
      // ended.
      findLive(context, liveSessionId).joined.delete(account(context).id);
      return {id: stableId(`live member ${account(context).id}`)};
    },
    sendLiveSessionMessage: (_, {input: {liveSessionId, text}}, context) => {
      const {firstName} = account(context);
      if (!text.trim()) throwGraphQLError('Write something first');
      const avatar = context.client?.profile.avatar ?? requireSelectedCoach(context).avatar;
      const message: LiveSessionMessage = {
        id: newId(),
        createdAt: now(),
        text,
        profile: {name: firstName, avatar: avatar ? `${context.baseUrl}/files/${avatar.id}?width=72&height=72` : null},
      };
      // The lookup throws for an unknown session, so no stream hears a message that wasn't stored.
      findLive(context, liveSessionId).chat.push(message);
      for (const [listener, followed] of context.store.chatListeners) if (followed === liveSessionId) listener(message);
      return message;
    },
  },
};

export const liveSessions: DemoFeature = {
  resolvers,
  widgets: ['liveSession'],
  notifications: {
    'The live session starts': ({coachId}, {liveSessions: all}) => {
      const live = all.findLast(session => session.coachId === coachId && !session.endAt);
      // A session that is already running keeps its original start time. Without an open session
      // the notification goes out with an undefined id.
      if (live && !live.startAt) startLive(live);
      return {type: 'liveSessionStarting', id: live?.id};
    },
  },
};
