/*
 * Combines session state, video, channel, media toggles and polling into the one object that the
 * session screen renders. `useSessionState` and the local end and leave flags decide whether the
 * session is over, which in turn enables or disables `useLiveVideo` and `useChannel`. Events from
 * the video service feed the presence reducer. Presence then selects what to poll for, and
 * together with the channel state it determines the notice. The coach's toggles flow the other
 * way, through `useMediaPublishing` to the video service.
 */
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

const POLL_INTERVAL_MS = {start: 30_000, broadcaster: 10_000, end: 10_000};
const BROADCASTER_TIMEOUT_MS = 5000;

interface LiveSessionOptions {
  session: Session;
  refetch: () => Promise<{data?: {liveSession: Session | null}}>;
  isLeaving: boolean;
  leave: () => void;
}

/** State and controls of a live session, for the coach and for clients. */
export function useLiveSession({session, refetch, isLeaving, leave}: LiveSessionOptions) {
  const {isCoach} = useUser();
  const state = useSessionState(session);
  const isSoon = isStartingSoon(session, useNow());
  const [presence, dispatchPresence] = useReducer(presenceReducer, EMPTY_PRESENCE);
  const {toggles, setToggles, clearToggles} = useMediaToggles(session.id);
  const {isStarting, isEnding, hasEnded, hasEndFailed, start, end} = useSessionControls(session.id, {
    // The device's own start time is kept with the toggles and takes precedence over
    // `session.startAt` in the result.
    onStarted: startedAt => setToggles(current => ({...current, startedAt})),
    onNeverStarted: clearToggles,
  });
  // Any one of the three is enough. The local flags turn off the video without waiting for a
  // refetch to report the end.
  const isOver = state === 'ended' || isLeaving || hasEnded;

  const {video, camera, openCamera} = useLiveVideo({
    role: isCoach ? 'broadcaster' : 'audience',
    isEnabled: !isOver,
    onRefused: leave,
    // The handler uses `rejoin`, which is declared further down. That works because events arrive
    // after the render has assigned it, so don't call the handler during render.
    onEvent: event => {
      dispatchPresence(event);
      if (event.type === 'channelLost') rejoin();
      if (event.type === 'left') {
        // Either the session has ended or the coach is disconnected.
        const notifyAway = () => dispatchPresence({type: 'broadcasterTimeout'});
        // Refetch first, so that an ended session can be recognised as such. The same callback
        // handles success and failure, or a failed request would leave the coach shown as present.
        refetch().then(notifyAway, notifyAway);
      }
      if (event.type === 'connection' && !event.isConnected) {
        const tags = {module: 'liveSession'};
        crashReports.captureMessage('Connection to Agora server lost', {level: 'log', tags});
      }
    },
  });
  useMediaPublishing(video, isCoach, toggles);
  const {isJoined, hasJoinFailed, join, rejoin} = useChannel({
    session,
    isCoach,
    video,
    isEnabled: state === 'started' && !isOver,
    refetch,
  });

  // Until the video object exists, assume that there is a connection. Otherwise the notice would
  // report a missing service while the video is still opening.
  const hasService = video?.isConnected ?? true;
  // A null target stops polling. For example, `start` polls every 30 seconds and `broadcaster`
  // every 10 seconds.
  const pollTarget = isOver ? null : getPollTarget({isCoach, state, isSoon, isJoined, hasService, presence});
  useSessionPolling(refetch, pollTarget && POLL_INTERVAL_MS[pollTarget]);
  // The coach counts as away if the target stays `broadcaster` for 5 seconds. Only a change of
  // target clears the timer, so other renders don't prolong the wait.
  useEffect(() => {
    if (pollTarget !== 'broadcaster') return;
    const timer = setTimeout(dispatchPresence, BROADCASTER_TIMEOUT_MS, {type: 'broadcasterTimeout'});
    return () => clearTimeout(timer);
  }, [pollTarget]);

  const broadcaster = presence.broadcasters.at(-1);
  const isSilent = toggles.isMuted && !toggles.isCameraOn;
  // Clients don't know the coach's camera state until a broadcaster is present. Assume it is on,
  // so that no camera notice appears too early.
  const isCameraOn = isCoach ? toggles.isCameraOn : (broadcaster?.isCameraOn ?? true);
  return {
    id: session.id,
    isCoach,
    state,
    isSoon,
    isOver,
    startAt: toggles.startedAt ?? session.startAt,
    isJoined,
    hasJoinFailed,
    join,
    notice: getNotice({
      isClient: !isCoach,
      state,
      isSoon,
      isJoined: isJoined && pollTarget !== 'broadcaster',
      hasJoinFailed,
      isBroadcasterOffline: presence.isDisconnected || (!isCoach && presence.isBroadcasterAway),
      isCameraOn,
      camera,
      hasNoVideoService: !hasService,
    }),
    Video: video?.Video,
    uid: broadcaster?.uid ?? 0,
    /** For the coach only. */
    broadcast: {
      camera,
      openCamera,
      isMuted: toggles.isMuted,
      isCameraOn,
      isStarting: isStarting || (state === 'started' && !isJoined && !hasJoinFailed),
      isEnding,
      hasEnded,
      /** The coach isn't live but can't end the session. Allow leaving without ending it. */
      canLeaveWithoutEnding: hasJoinFailed || (hasEndFailed && isSilent),
    },
    broadcasterControls: {
      startLiveSession: start,
      endLiveSession: () => {
        // Cut sound and video now. Don't wait for the server.
        setToggles(current => ({...current, isMuted: true, isCameraOn: false}));
        void end();
      },
      toggleAudio: () => setToggles(current => ({...current, isMuted: !current.isMuted})),
      toggleCamera: () => setToggles(current => ({...current, isCameraOn: !current.isCameraOn})),
      switchCamera: () => video?.switchCamera(),
    },
  };
}
