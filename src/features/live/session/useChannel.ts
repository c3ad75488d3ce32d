import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect, useId, useRef, useState} from 'react';

import {JoinLiveSessionDocument, LeaveLiveSessionDocument} from '@/api/operations/live/LiveSession.generated';
import {useIsMounted} from '@/core/react/useIsMounted';
import {onRetryTriggered} from '@/core/retryTrigger';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import type {LiveVideo} from '@/platform/liveVideo.types';
import {Toast} from '@/ui';

import type {Session} from './sessionState';

const JOIN_TIMEOUT_MS = 20_000;
/**
 * Who is put out sooner after joining stays out until a press: a second phone of the same person would otherwise put out this one,
 * and this one that, without end.
 */
const STEADY_MS = 60_000;

function inTime(joined: Promise<void>) {
  return new Promise<void>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('No way into the channel in time')), JOIN_TIMEOUT_MS);
    joined.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

const report = (message: string, error: unknown) =>
  crashReports.captureMessage(message, {tags: {module: 'liveSession'}, extra: {error}});

interface ChannelOptions {
  session: Session;
  isCoach: boolean;
  video: LiveVideo | undefined;
  /** The session runs, and the user hasn't left it. */
  isWanted: boolean;
  refetch: () => Promise<{data?: {liveSession: Session | null}}>;
}

/**
 * Enters the video channel as soon as there is one, and leaves it with the screen. After a failure `join` tries again;
 * `rejoin` is for a channel that was lost.
 */
export function useChannel({session, isCoach, video, isWanted, refetch}: ChannelOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const isOpen = useIsMounted();
  const [progress, setProgress] = useState<'joining' | 'joined' | 'failed'>('joining');
  const [attempt, setAttempt] = useState(0);
  const joinedAt = useRef(0);
  const visit = useId();
  // The server may give out a new token with each answer: that is no reason to join anew.
  const latest = useRef(session);
  useEffect(() => {
    latest.current = session;
  });

  const {id: liveSessionId} = session;
  useEffect(() => {
    if (!video || !isWanted) return;
    let isInside = true;
    // A leave that comes before its join, or after the next one, leaves the server with a wrong count. Who opens the screen anew
    // doesn't wait for it: it may hang for a minute.
    const options = {variables: {liveSessionId}, context: {queueKey: `live session ${visit}`}};
    const join = async () => {
      const place = isCoach ? undefined : await client.mutate({mutation: JoinLiveSessionDocument, ...options});
      const uid = place?.data?.joinLiveSession?.agoraUid ?? 0;
      // The first try's token may have run out since.
      const fresh = attempt > 0 ? (await refetch().catch(() => undefined))?.data?.liveSession : undefined;
      const {token, channelName, endAt} = fresh ?? latest.current;
      if (!isInside || endAt || !token || !channelName) return;
      await inTime(video.join({token, channelName, uid}));
      if (!isInside) return;
      joinedAt.current = Date.now();
      setProgress('joined');
    };
    const showFailureToast = async (error: unknown) => {
      if (!isInside) return;
      video.leave();
      report(`Error joining live session channel as ${isCoach ? 'broadcaster' : 'audience'}`, error);
      // What has just ended lets nobody in any more.
      const answer = await refetch().catch(() => undefined);
      if (!isInside || answer?.data?.liveSession?.endAt) return;
      setProgress('failed');
      if (isOpen()) Toast.show({status: 'error', title: t('error_occured')});
    };
    join().catch(showFailureToast);
    return () => {
      isInside = false;
      setProgress('joining');
      video.leave();
      if (isCoach) return;
      // Nobody waits for it.
      client
        .mutate({mutation: LeaveLiveSessionDocument, ...options})
        .catch((error: unknown) => report('Error leaving live session channel', error));
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once for each attempt
  }, [video, isWanted, attempt]);

  const join = useCallback(() => {
    setProgress('joining');
    setAttempt(count => count + 1);
  }, []);
  const rejoin = () => {
    if (Date.now() - joinedAt.current > STEADY_MS) return join();
    video?.leave();
    setProgress('failed');
  };
  const hasJoinFailed = progress === 'failed';
  useEffect(() => (hasJoinFailed ? onRetryTriggered(join) : undefined), [hasJoinFailed, join]);
  return {isJoined: progress === 'joined', hasJoinFailed, join, rejoin};
}
