/*
 * Moves playback between a local player and a cast device. The last request is kept in a shared
 * atom, and each user of the hook compares its URL with its own src to see whether its video is
 * the one being cast. Casting stores the request, unloads the local player and then loads the
 * media on the device. Losing the connection clears the request and loads the local video again.
 */
import {atom, getDefaultStore, useAtom} from 'jotai';
import {type RefObject, useEffect, useEffectEvent, useRef} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {casting} from '@/platform/casting';
import type {CastRequest, CastState} from '@/platform/casting.types';
import type {VideoHandle} from '@/platform/videoView.types';

import {getIsMediaSupportedByChromecast} from './castableUrls';
import {useCast} from './useCast';

/** The last video sent to the cast device. */
const castMediaAtom = atom<CastRequest | null>(null);

export interface CastMediaOptions {
  src: string;
  posterSrc?: string;
  /** The local player, as a ref or directly. */
  videoRef?: RefObject<VideoHandle | null>;
  videoInstance?: VideoHandle | null;
  /** Called when a cast device connects. */
  pauseVideo?: () => void;
}

/**
 * The player counts in milliseconds and the request in seconds, so 12,500 becomes 12.5.
 */
const createRequest = (src: string, posterSrc: string | undefined, positionMillis: number): CastRequest => ({
  startTime: positionMillis / 1000,
  mediaInfo: {
    contentUrl: src,
    contentType: 'video/mp4',
    metadata: {type: 'generic', title: ' ', images: [{url: posterSrc ?? ''}]},
  },
});

/** Casts a video, starting at the local player's position. */
export function useCastMedia({src, posterSrc, videoRef, videoInstance, pauseVideo}: CastMediaOptions) {
  const {client, isCastConnected, playStatus} = useCast();
  const {trackEvent} = useAnalyticsTracker();
  // The store is named explicitly, because below a Provider with its own store the atom would
  // otherwise have a separate value.
  const [castMedia, setCastMedia] = useAtom(castMediaAtom, {store: getDefaultStore()});
  const isAutoCastRequested = useRef(false);
  const isCastSource = castMedia?.mediaInfo.contentUrl === src;
  const isMediaCastable = isCastConnected && getIsMediaSupportedByChromecast(src);

  // Looked up on each call, as the ref can be filled or emptied between renders. The ref takes
  // precedence.
  const getVideo = () => videoRef?.current ?? videoInstance;
  const reloadVideo = async () => {
    const video = getVideo();
    if (video && !video.getStatus().isLoaded) await video.load(src);
  };

  const startCasting = async () => {
    const video = getVideo();
    // Must be read before unloading, which discards the position. Without a loaded player, casting
    // starts at 0.
    const status = video?.getStatus();
    const request = createRequest(src, posterSrc, status?.isLoaded ? status.positionMillis : 0);
    // Stored before the awaits, so this video counts as the source while the device is still
    // loading it. After a failure it is only cleared if it is still the same object, so a newer
    // request survives.
    setCastMedia(request);
    try {
      await video?.unload();
      await client?.loadMedia(request);
      trackEvent({feature: 'Chromecast', action: 'DeviceSelected', pageOrScreen: 'Shared'});
    } catch {
      console.warn("Couldn't cast media, might be because cast was stopped");
      // Casting failed, so show the play button again.
      setCastMedia(current => (current === request ? null : current));
      // While the device remains connected, the cast view stays in use and the local video isn't
      // needed.
      if ((await casting.getState()) !== 'connected') await reloadVideo();
    }
  };

  const castOrPlayMedia = () => {
    // Only a paused video with the same URL is resumed. Anything else is sent as a new request.
    const start = isCastSource && playStatus === 'paused' ? client?.play() : startCasting();
    start?.catch((error: unknown) => console.warn(error));
  };

  /** Starts casting now, or as soon as a device is connected. */
  const requestAutoCastMedia = () => {
    if (isMediaCastable) castOrPlayMedia();
    else isAutoCastRequested.current = true;
  };
  // Runs after every render, since changing the ref triggers none and can't be a dependency. The
  // flag is cleared before casting starts, so one request starts it only once.
  useEffect(() => {
    if (!isAutoCastRequested.current || !isMediaCastable) return;
    isAutoCastRequested.current = false;
    startCasting().catch((error: unknown) => console.warn(error));
  });

  // As an effect event it sees the latest src and pauseVideo, although the listener is registered
  // just once on mount.
  const followState = useEffectEvent((state: CastState) => {
    if (state === 'connecting' || state === 'connected') pauseVideo?.();
    if (state !== 'notConnected') return;
    // Drops a pending request as well, so a later connection doesn't start casting unasked.
    isAutoCastRequested.current = false;
    setCastMedia(null);
    reloadVideo().catch((error: unknown) => console.warn(error));
  });
  useEffect(() => casting.onStateChange(state => followState(state)), []);
  useEffect(() => {
    // Clearing the request at the end brings the play button back. A new client gets its own
    // subscription, and the old one is removed.
    const subscription = client?.onMediaPlaybackEnded(() => setCastMedia(null));
    return () => subscription?.remove();
  }, [client, setCastMedia]);

  // A sent video without a play status counts as loading, which covers the time before the device
  // first reports. The playback flags all require isCastSource, so another video's state doesn't
  // show up here.
  return {
    isMediaCastable,
    isCastingMedia: isCastConnected && playStatus !== 'idle' && isCastSource,
    isMediaPlaying: isCastSource && playStatus === 'playing',
    isMediaPaused: isCastSource && playStatus === 'paused',
    isMediaLoading: isCastSource && (!playStatus || playStatus === 'loading' || playStatus === 'buffering'),
    castOrPlayMedia,
    requestAutoCastMedia,
  };
}
