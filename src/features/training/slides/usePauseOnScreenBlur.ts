/*
 * Links a video to the focus of its screen through one flag, `shouldResume`. It is set when blur
 * interrupts playback or when `play` comes too early, and the next focus consumes it.
 */
import {useNavigation} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';

import type {VideoHandle} from '@/platform/videoView.types';

/**
 * Pauses the current slide's video while another screen covers the player, and resumes it afterwards. `play` waits
 * until the player is visible.
 */
export function usePauseOnScreenBlur(video: VideoHandle | null, isCurrent: boolean) {
  const navigation = useNavigation();
  const shouldResume = useRef(false);

  useEffect(() => {
    if (!video || !isCurrent) return;
    const stopListening = [
      navigation.addListener('blur', () => {
        const status = video.getStatus();
        // A video that was already paused isn't marked, so it stays paused on return.
        if (!status.isLoaded || !status.isPlaying) return;
        video.pause();
        shouldResume.current = true;
      }),
      navigation.addListener('focus', () => {
        if (shouldResume.current) video.play();
        shouldResume.current = false;
      }),
    ];
    return () => {
      stopListening.forEach(stop => stop());
      // A resume that is still pending must not start a video whose slide is no longer current.
      shouldResume.current = false;
    };
  }, [navigation, video, isCurrent]);

  const play = useCallback(() => {
    if (navigation.isFocused()) video?.play();
    else shouldResume.current = true;
  }, [navigation, video]);
  return {play};
}
