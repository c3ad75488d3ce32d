/*
 * Shows a photo scaled to the window and recovers from load errors. The first error renews the
 * URL, and the preview is keyed by attempt, so a new attempt mounts it afresh. An error on a later
 * attempt shows a retry view instead.
 */
import {useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';

import {ImageLoadError, MediaPreview} from '@/shared/media';
import {usePlayableUrl} from '@/shared/playback';
import {useTheme} from '@/ui';

/** Maximum width of a message, relative to the conversation without margins. */
const WIDTH_RATIO = 0.8;
/**
 * Matches the 12 on each side of `ItemRow`. In a window 400 wide, the preview gets 0.8 × (400 −
 * 24) = 300.8.
 */
const MARGINS = 24;

export function MessagePhoto({uri}: {uri: string}) {
  const {width} = useWindowDimensions();
  const {surfaceTertiary} = useTheme().color;
  const {url, attempt, renew} = usePlayableUrl(uri);
  // Holds the number of the failed attempt instead of a flag, so the error view goes away by
  // itself once `attempt` changes.
  const [failedAttempt, setFailedAttempt] = useState<number>();
  const hasFailed = failedAttempt === attempt;
  // The URL may have expired. Renew it once before showing an error.
  const handleError = () => (attempt === 0 ? void renew() : setFailedAttempt(attempt));
  return (
    <View style={[styles.frame, {backgroundColor: surfaceTertiary.val}]}>
      {hasFailed ? (
        <ImageLoadError onRetry={() => void renew()} style={styles.failed} />
      ) : (
        <View>
          <MediaPreview
            key={attempt}
            uri={url}
            width={WIDTH_RATIO * (width - MARGINS)}
            maxHeight={300}
            style={styles.photo}
            onError={handleError}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {alignItems: 'center', borderRadius: 12, overflow: 'hidden'},
  photo: {borderRadius: 12},
  failed: {width: '100%', aspectRatio: 16 / 9},
});
