/*
 * Shows a video with the browser's own element. One effect listens to the element for as long as
 * the component is mounted, another prepares each new `uri`, and a third follows `shouldPlay`. The
 * last two share `isWanted`, so that playback starts whether the video or the wish to play comes
 * first.
 */
import {useEffect, useImperativeHandle, useRef} from 'react';
import {View} from 'react-native';

import {listenToStatus, playElement, statusOf, whenMeasured} from './mediaElement.web';
import type {VideoViewProps} from './videoView.types';

export function VideoView({
  ref,
  uri,
  posterUri,
  contentFit = 'contain',
  shouldPlay = false,
  isLooping = false,
  isMuted = false,
  initialPositionMillis = 0,
  hasControls = false,
  onLoad,
  onError,
  onStatus,
  onFullscreenChange,
  style,
}: VideoViewProps) {
  const element = useRef<HTMLVideoElement>(null);
  // Lets effects that rarely run call the newest callbacks without subscribing again.
  const callbacks = useRef({onLoad, onError, onStatus, onFullscreenChange});
  // Has no dependencies, so it runs after each render. It stands before the other effects, which
  // then find current callbacks.
  useEffect(() => {
    callbacks.current = {onLoad, onError, onStatus, onFullscreenChange};
  });

  useEffect(() => {
    // Kept in a variable for the cleanup, because React has cleared the ref by then.
    const video = element.current!;
    const ending = new AbortController();
    // The event fires on entering and on leaving. The comparison tells which it was.
    const tellFullscreen = () => callbacks.current.onFullscreenChange?.(document.fullscreenElement === video);
    video.addEventListener('fullscreenchange', tellFullscreen, {signal: ending.signal});
    const stopListening = listenToStatus(video, status => callbacks.current.onStatus?.(status));
    return () => {
      ending.abort();
      stopListening();
      // A video that has left the page would play on.
      video.pause();
    };
  }, []);

  const isWanted = useRef(shouldPlay);
  useEffect(() => {
    // Each `uri` has its own flag. When the `uri` changes or the component unmounts, a late result
    // of the old one is ignored.
    let isCurrent = true;
    const video = element.current!;
    whenMeasured(video).then(
      () => {
        if (!isCurrent) return;
        // Comes before playing, so that the video doesn't start briefly at its beginning.
        if (initialPositionMillis) video.currentTime = initialPositionMillis / 1000;
        callbacks.current.onLoad?.();
        // Reads the ref instead of the prop, since `shouldPlay` may have changed during the wait.
        if (isWanted.current) void playElement(video);
      },
      (error: Error) => {
        if (isCurrent) callbacks.current.onError?.(error);
      },
    );
    return () => {
      isCurrent = false;
    };
    // oxlint-disable-next-line react/exhaustive-deps -- the position counts at the start alone
  }, [uri]);

  // Before the metadata has arrived, this only records the wish, and the effect above starts the
  // video later. After that, it plays at once.
  useEffect(() => {
    isWanted.current = shouldPlay;
    const video = element.current!;
    if (!shouldPlay) video.pause();
    else if (video.readyState >= HTMLMediaElement.HAVE_METADATA) void playElement(video);
  }, [shouldPlay]);

  // The handle can stay the same, because the element does too, even when its source changes.
  useImperativeHandle(ref, () => {
    const video = element.current!;
    return {
      play: () => void playElement(video),
      pause: () => video.pause(),
      setPosition: millis => {
        video.currentTime = millis / 1000;
      },
      getStatus: () => statusOf(video),
      load: async address => {
        // Bypasses the `uri` prop. React leaves this address in place until the prop itself
        // changes.
        video.src = address;
        await whenMeasured(video);
      },
      unload: async () => {
        video.removeAttribute('src');
        // Makes the element let go of the media whose `src` was just removed.
        video.load();
      },
      presentFullscreen: () => video.requestFullscreen(),
      dismissFullscreen: async () => {
        // Leaves the fullscreen mode of other elements alone. Without any, `exitFullscreen` would
        // reject.
        if (document.fullscreenElement === video) await document.exitFullscreen();
      },
    };
  }, []);

  return (
    <View style={style}>
      <video
        ref={element}
        src={uri}
        poster={posterUri}
        controls={hasControls}
        loop={isLooping}
        muted={isMuted}
        playsInline
        preload="metadata"
        style={{position: 'absolute', width: '100%', height: '100%', objectFit: contentFit}}
      />
    </View>
  );
}
