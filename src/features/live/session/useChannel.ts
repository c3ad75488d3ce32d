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
 * Don't rejoin automatically if kicked sooner than this: two devices on one account would keep kicking each other out.
 */
const MIN_STABLE_MS = 60_000;

function withJoinTimeout(joined: Promise<void>) {
  return new Promise<void>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('Timed out while joining the channel')), JOIN_TIMEOUT_MS);
    joined.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

const report = (message: string, error: unknown) =>
  crashReports.captureMessage(message, {tags: {module: 'liveSession'}, extra: {error}});

interface ChannelOptions {
  session: Session;
  isCoach: boolean;
  video: LiveVideo | undefined;
  /** The session is running and the user hasn't left. */
  isEnabled: boolean;
  refetch: () => Promise<{data?: {liveSession: Session | null}}>;
}

/**
 * Joins the video channel when the session starts, and leaves it on unmount. Use `join` to retry after a failure, and
 * `rejoin` after the channel was lost.
 */
export function useChannel({session, isCoach, video, isEnabled, refetch}: ChannelOptions) {
  const client = useApolloClient();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const isMounted = useIsMounted();
  const [progress, setProgress] = useState<'joining' | 'joined' | 'failed'>('joining');
  const [attempt, setAttempt] = useState(0);
  const joinedAt = useRef(0);
  const mountId = useId();
  // Every response may contain a new token. Don't rejoin because of that.
  const latestSession = useRef(session);
  useEffect(() => {
    latestSession.current = session;
  });

  const {id: liveSessionId} = session;
  useEffect(() => {
    if (!video || !isEnabled) return;
    let isActive = true;
    // Queue join and leave requests, or the server's viewer count would be wrong. The key is unique per mount, so that
    // reopening the screen doesn't wait for a slow request.
    const options = {variables: {liveSessionId}, context: {queueKey: `live session ${mountId}`}};
    const join = async () => {
      const response = isCoach ? undefined : await client.mutate({mutation: JoinLiveSessionDocument, ...options});
      const uid = response?.data?.joinLiveSession?.agoraUid ?? 0;
      // The token may have expired since the first attempt.
      const fresh = attempt > 0 ? (await refetch().catch(() => undefined))?.data?.liveSession : undefined;
      const {token, channelName, endAt} = fresh ?? latestSession.current;
      if (!isActive || endAt || !token || !channelName) return;
      await withJoinTimeout(video.join({token, channelName, uid}));
      if (!isActive) return;
      joinedAt.current = Date.now();
      setProgress('joined');
    };
    const showFailureToast = async (error: unknown) => {
      if (!isActive) return;
      video.leave();
      report(`Error joining live session channel as ${isCoach ? 'broadcaster' : 'audience'}`, error);
      // Joining also fails if the session has just ended.
      const response = await refetch().catch(() => undefined);
      if (!isActive || response?.data?.liveSession?.endAt) return;
      setProgress('failed');
      if (isMounted()) Toast.show({status: 'error', title: t('error_occured')});
    };
    join().catch(showFailureToast);
    return () => {
      isActive = false;
      setProgress('joining');
      video.leave();
      if (isCoach) return;
      // Fire and forget.
      client
        .mutate({mutation: LeaveLiveSessionDocument, ...options})
        .catch((error: unknown) => report('Error leaving live session channel', error));
    };
    // oxlint-disable-next-line react/exhaustive-deps -- once per attempt
  }, [video, isEnabled, attempt]);

  const join = useCallback(() => {
    setProgress('joining');
    setAttempt(count => count + 1);
  }, []);
  const rejoin = () => {
    if (Date.now() - joinedAt.current > MIN_STABLE_MS) return join();
    video?.leave();
    setProgress('failed');
  };
  const hasJoinFailed = progress === 'failed';
  useEffect(() => (hasJoinFailed ? onRetryTriggered(join) : undefined), [hasJoinFailed, join]);
  return {isJoined: progress === 'joined', hasJoinFailed, join, rejoin};
}
