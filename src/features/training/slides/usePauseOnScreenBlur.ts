import {useNavigation} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';

import type {VideoHandle} from '@/platform/videoView.types';

/**
 * Pauses the current slide's video while another screen covers the player. Coming back, it plays again if it played before.
 * `play` starts it, or while the player is covered, as soon as it no longer is.
 */
export function usePauseOnScreenBlur(video: VideoHandle | null, isCurrent: boolean) {
  const navigation = useNavigation();
  const isWaiting = useRef(false);

  useEffect(() => {
    if (!video || !isCurrent) return;
    const stopListening = [
      navigation.addListener('blur', () => {
        const status = video.getStatus();
        if (!status.isLoaded || !status.isPlaying) return;
        video.pause();
        isWaiting.current = true;
      }),
      navigation.addListener('focus', () => {
        if (isWaiting.current) video.play();
        isWaiting.current = false;
      }),
    ];
    return () => {
      stopListening.forEach(stop => stop());
      isWaiting.current = false;
    };
  }, [navigation, video, isCurrent]);

  const play = useCallback(() => {
    if (navigation.isFocused()) video?.play();
    else isWaiting.current = true;
  }, [navigation, video]);
  return {play};
}
