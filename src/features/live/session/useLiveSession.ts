import {useApolloClient, useQuery} from '@apollo/client/react';
import {useEffect, useRef, useState} from 'react';

import {
  EndLiveSessionDocument,
  FetchLiveSessionDocument,
  FetchLiveSessionMemberCountDocument,
  StartLiveSessionDocument,
} from '@/api/operations/live/LiveSession.generated';
import {LiveSessionDocument} from '@/api/operations/live/LiveSessionList.generated';
import {askServer} from '@/core/graphql/askServer';
import {useUser} from '@/core/login/UserContext';
import {crashReports} from '@/platform/crashReports';
import {useSave, useSaveAndClose} from '@/shared/form';

import type {Session} from './sessionState';
import {useChannel} from './useChannel';
import {useLiveVideo} from './useLiveVideo';
import {useSwitches} from './useSwitches';
import {useIsSoon, useSessionNews, useSessionState} from './useSessionState';
import {useWhatIsSent} from './useWhatIsSent';

const MEMBERS_INTERVAL_MS = 10_000;
const START_INTERVAL_MS = 30_000;
/** Where no service tells of the end. */
const END_INTERVAL_MS = 10_000;
/** So long the coach's picture may take; then the coach is away. */
const PATIENCE_MS = 5000;

interface LiveSessionOptions {
  session: Session;
  refetch: () => Promise<{data?: {liveSession: Session | null}}>;
  /** The user is on the way out. */
  isLeaving: boolean;
  leave: () => void;
}

/** One live session as the signed-in user takes part in it: the coach on air, the clients watching. */
export function useLiveSession({session, refetch, isLeaving, leave}: LiveSessionOptions) {
  const {id: liveSessionId} = session;
  const client = useApolloClient();
  const {isCoach} = useUser();
  const state = useSessionState(session);
  const isSoon = useIsSoon(session);
  const [broadcaster, setBroadcaster] = useState<{uid: number; isCameraOn: boolean} | null>(null);
  const [isAway, setIsAway] = useState(false);
  const [isConnectionLost, setIsConnectionLost] = useState(false);
  const [isSoundRefused, setIsSoundRefused] = useState(false);
  const {switches, setSwitches, forget} = useSwitches(liveSessionId);

  const {isSaving: isSendingStart, save: saveStart} = useSave({
    module: 'liveSession',
    changes: [FetchLiveSessionDocument, LiveSessionDocument],
  });
  const {
    isSaving: isEnding,
    isSaved: hasEnded,
    saveAndClose,
  } = useSaveAndClose({module: 'liveSession', changes: [LiveSessionDocument]});

  const isOver = state === 'ended' || isLeaving || hasEnded;
  const {
    video,
    camera,
    tryAgain: openCamera,
  } = useLiveVideo({
    role: isCoach ? 'broadcaster' : 'audience',
    isWanted: !isOver,
    onRefused: leave,
    events: {
      onBroadcasterJoined: uid => {
        setIsAway(false);
        setBroadcaster(known => ({isCameraOn: true, ...known, uid}));
      },
      onBroadcasterLeft: () => {
        // The end is told by nobody else.
        const showAway = () => {
          setBroadcaster(null);
          setIsAway(true);
        };
        refetch().then(showAway, showAway);
      },
      onBroadcasterPicture: isCameraOn => setBroadcaster(known => known && {...known, isCameraOn}),
      onConnection: isThere => {
        setIsConnectionLost(!isThere);
        if (isThere) return;
        const tags = {module: 'liveSession'};
        crashReports.captureMessage('Connection to Agora server lost', {level: 'log', tags});
      },
      onSoundRefused: () => setIsSoundRefused(true),
    },
  });
  useWhatIsSent(video, isCoach, switches);
  const {isJoined, hasJoinFailed, join} = useChannel({
    session,
    isCoach,
    video,
    isWanted: state === 'started' && !isOver,
    refetch,
  });

  const isConnected = video?.isConnected ?? true;
  const awaitsStart = !isCoach && state === 'notStarted' && isSoon;
  const awaitsEnd = state === 'started' && !isConnected;
  useSessionNews(refetch, awaitsStart ? START_INTERVAL_MS : awaitsEnd ? END_INTERVAL_MS : null);

  const awaitsPicture = !isCoach && isJoined && isConnected && !broadcaster;
  useEffect(() => {
    if (!awaitsPicture) return;
    const timer = setTimeout(() => setIsAway(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [awaitsPicture]);

  const {data} = useQuery(FetchLiveSessionMemberCountDocument, {
    variables: {liveSessionId},
    skip: !isCoach || state !== 'started' || isOver,
    pollInterval: MEMBERS_INTERVAL_MS,
  });

  /** Asks the server what a lost answer has left open. */
  const look = async () => (await askServer(client, FetchLiveSessionDocument, {liveSessionId})).liveSession;

  const starting = useRef<Promise<boolean>>(undefined);
  const startLiveSession = () => {
    const startedAt = Date.now();
    const send = async () => {
      const answer = await client.mutate({mutation: StartLiveSessionDocument, variables: {liveSessionId}});
      const {token, channelName} = answer.data?.startLiveSession ?? {};
      if (!token || !channelName) throw new Error('Live session token or channel name is missing!');
    };
    starting.current ??= saveStart(send, {
      hasArrived: async () => Boolean((await look())?.token),
      onSaved: () => setSwitches(known => ({...known, startedAt})),
    }).finally(() => {
      starting.current = undefined;
    });
  };

  const endLiveSession = () => {
    // Whoever has pressed "End" counts on being alone again, however long the server takes, and whatever it says.
    setSwitches(known => ({...known, isMuted: true, isCameraOn: false}));
    const send = async () => {
      const hasStarted = await starting.current;
      // Nobody has been called: the session stays planned.
      if (hasStarted === false && !(await look())?.token) return forget();
      return client.mutate({mutation: EndLiveSessionDocument, variables: {liveSessionId}});
    };
    void saveAndClose(send, {hasArrived: async () => Boolean((await look())?.endAt), onTryAgain: endLiveSession});
  };

  return {
    isCoach,
    state,
    isSoon,
    isOver,
    isEnding,
    hasEnded,
    isJoined,
    hasJoinFailed,
    isStarting: isSendingStart || (isCoach && state === 'started' && !isJoined && !hasJoinFailed),
    isBroadcasterOffline: isConnectionLost || (!isCoach && isAway),
    isMuted: switches.isMuted,
    isCameraOn: isCoach ? switches.isCameraOn : (broadcaster?.isCameraOn ?? true),
    camera,
    isWithoutVideo: !isConnected,
    isSoundRefused,
    Picture: video?.Picture,
    uid: broadcaster?.uid ?? 0,
    startAt: switches.startedAt ?? session.startAt,
    activeViewers: data?.liveSession?.memberCount ?? 0,
    join,
    openCamera,
    playSound: () => {
      video?.playSound();
      setIsSoundRefused(false);
    },
    broadcasterControls: {
      startLiveSession,
      endLiveSession,
      toggleAudio: () => setSwitches(known => ({...known, isMuted: !known.isMuted})),
      toggleCamera: () => setSwitches(known => ({...known, isCameraOn: !known.isCameraOn})),
      switchCamera: () => video?.switchCamera(),
    },
  };
}
