/*
 * Tracks whether the media of a story has loaded and draws what the user sees until then. The
 * image or video component owns the state through `useMediaState`, sets it from its load and error
 * events, and passes it to `MediaState`.
 */
import {useEffect, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import {useDelay} from '@/core/react/useDelay';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {Stack, Text} from '@/ui';

import {textBox} from '../StoryText';

type LoadState = 'loading' | 'shown' | 'failed';

interface MediaStateOptions {
  uri: string;
  isCurrent: boolean;
  onShown: () => void;
}

/** Calls `onShown` each time the story becomes current and its media is loaded. */
export function useMediaState({uri, isCurrent, onShown}: MediaStateOptions) {
  // Without a URL no load or error event would ever arrive, so the story starts as failed instead
  // of loading forever. The URL is read for this on mount only.
  const [state, setState] = useState<LoadState>(uri ? 'loading' : 'failed');
  const notifyShown = useLatestCallback(onShown);
  const isShown = isCurrent && state === 'shown';
  // Whichever comes last, loading or becoming current, triggers the call. A preloaded story
  // therefore isn't reported until the user reaches it.
  useEffect(() => {
    if (isShown) notifyShown();
  }, [isShown, notifyShown]);
  return {state, setState};
}

/** Don't flash the spinner on fast loads. */
const SPINNER_DELAY_MS = 500;

export function MediaState({state}: {state: LoadState}) {
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const isSlow = useDelay(SPINNER_DELAY_MS, true);
  // Only the spinner waits for the delay. A failure is shown at once.
  if (state === 'shown' || (state === 'loading' && !isSlow)) return null;
  return (
    <Stack style={StyleSheet.absoluteFill} ai="center" jc="center" p="$32">
      {state === 'loading' ? (
        <ActivityIndicator color="white" />
      ) : (
        <View style={textBox}>
          <Text color="$white" ta="center" aria-live="polite">
            {t('could_not_load')}
          </Text>
        </View>
      )}
    </Stack>
  );
}
