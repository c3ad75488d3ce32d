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

/** How far a story's picture has come. `onShown` is told each time the story is on show and its picture is there. */
export function useMediaState({uri, isCurrent, onShown}: MediaStateOptions) {
  const [state, setState] = useState<LoadState>(uri ? 'loading' : 'failed');
  const tell = useLatestCallback(onShown);
  const isShown = isCurrent && state === 'shown';
  useEffect(() => {
    if (isShown) tell();
  }, [isShown, tell]);
  return {state, setState};
}

/** Most pictures are there sooner. */
const PATIENCE_MS = 500;

/** Says that a picture is awaited, or that it won't come. */
export function MediaState({state}: {state: LoadState}) {
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  const isSlow = useDelay(PATIENCE_MS, true);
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
