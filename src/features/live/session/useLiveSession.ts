import {useEffect, useReducer} from 'react';

import {useUser} from '@/core/login/UserContext';
import {useNow} from '@/core/react/today';
import {crashReports} from '@/platform/crashReports';

import {EMPTY_PRESENCE, getPollTarget, presenceReducer} from './presence';
import {getNotice, isStartingSoon, type Session} from './sessionState';
import {useChannel} from './useChannel';
import {useLiveVideo} from './useLiveVideo';
import {useMediaPublishing} from './useMediaPublishing';
import {useMediaToggles} from './useMediaToggles';
import {useSessionControls} from './useSessionControls';
import {useSessionPolling, useSessionState} from './useSessionState';

/** How often the server is asked for what nobody tells. */
const INTERVAL_MS = {start: 30_000, broadcaster: 10_000, end: 10_000};
/** So long the broadcaster may take to appear. */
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
  const {isCoach} = useUser();
  const state = useSessionState(session);
  const isSoon = isStartingSoon(session, useNow());
  const [presence, note] = useReducer(presenceReducer, EMPTY_PRESENCE);
  const {switches, setSwitches, forget} = useMediaToggles(session.id);
  const {isStarting, isEnding, hasEnded, hasEndFailed, start, end} = useSessionControls(session.id, {
    onStarted: startedAt => setSwitches(known => ({...known, startedAt})),
    onNeverStarted: forget,
  });
  const isOver = state === 'ended' || isLeaving || hasEnded;

  const {video, camera, openCamera} = useLiveVideo({
    role: isCoach ? 'broadcaster' : 'audience',
    isWanted: !isOver,
    onRefused: leave,
    onEvent: event => {
      note(event);
      if (event.type === 'channelLost') rejoin();
      if (event.type === 'left') {
        // Either the session has ended, or the coach is away.
        const notifyAway = () => note({type: 'nobodyCame'});
        refetch().then(notifyAway, notifyAway);
      }
      if (event.type === 'connection' && !event.isThere) {
        const tags = {module: 'liveSession'};
        crashReports.captureMessage('Connection to Agora server lost', {level: 'log', tags});
      }
    },
  });
  useMediaPublishing(video, isCoach, switches);
  const {isJoined, hasJoinFailed, join, rejoin} = useChannel({
    session,
    isCoach,
    video,
    isWanted: state === 'started' && !isOver,
    refetch,
  });

  const hasService = video?.isConnected ?? true;
  const awaited = isOver ? null : getPollTarget({isCoach, state, isSoon, isJoined, hasService, presence});
  useSessionPolling(refetch, awaited && INTERVAL_MS[awaited]);
  useEffect(() => {
    if (awaited !== 'broadcaster') return;
    const timer = setTimeout(note, PATIENCE_MS, {type: 'nobodyCame'});
    return () => clearTimeout(timer);
  }, [awaited]);

  const broadcaster = presence.broadcasters.at(-1);
  const isSilent = switches.isMuted && !switches.isCameraOn;
  const isCameraOn = isCoach ? switches.isCameraOn : (broadcaster?.isCameraOn ?? true);
  return {
    id: session.id,
    isCoach,
    state,
    isSoon,
    isOver,
    startAt: switches.startedAt ?? session.startAt,
    isJoined,
    hasJoinFailed,
    join,
    notice: getNotice({
      isClient: !isCoach,
      state,
      isSoon,
      isJoined: isJoined && awaited !== 'broadcaster',
      hasJoinFailed,
      isBroadcasterOffline: presence.isCutOff || (!isCoach && presence.isAway),
      isCameraOn,
      camera,
      isWithoutVideo: !hasService,
    }),
    Picture: video?.Picture,
    uid: broadcaster?.uid ?? 0,
    /** What the coach alone has. */
    broadcast: {
      camera,
      openCamera,
      isMuted: switches.isMuted,
      isCameraOn,
      isStarting: isStarting || (state === 'started' && !isJoined && !hasJoinFailed),
      isEnding,
      hasEnded,
      /** Whoever is off the air against their will may go without ending the session, which may not be possible now. */
      isStuck: hasJoinFailed || (hasEndFailed && isSilent),
    },
    broadcasterControls: {
      startLiveSession: start,
      endLiveSession: () => {
        // Whoever has pressed "End" counts on being alone again, however long the server takes, and whatever it says.
        setSwitches(known => ({...known, isMuted: true, isCameraOn: false}));
        void end();
      },
      toggleAudio: () => setSwitches(known => ({...known, isMuted: !known.isMuted})),
      toggleCamera: () => setSwitches(known => ({...known, isCameraOn: !known.isCameraOn})),
      switchCamera: () => video?.switchCamera(),
    },
  };
}
