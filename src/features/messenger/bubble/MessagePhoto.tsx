import {useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';

import {ImageLoadError, MediaPreview} from '@/shared/media';
import {usePlayableUrl} from '@/shared/playback';
import {useTheme} from '@/ui';

/** Of the conversation's width without its margins: what the widest entry takes. */
const SHARE = 0.8;
const MARGINS = 24;

/** A photo in its own proportions, on grey where it is narrow. A press shows it full screen. */
export function MessagePhoto({uri}: {uri: string}) {
  const {width} = useWindowDimensions();
  const {surfaceTertiary} = useTheme().color;
  const {address, attempt, renew} = usePlayableUrl(uri);
  const [failedAttempt, setFailedAttempt] = useState<number>();
  const hasFailed = failedAttempt === attempt;
  // An address expires: the first failure is nothing to tell anybody.
  const fail = () => (attempt === 0 ? void renew() : setFailedAttempt(attempt));
  return (
    <View style={[styles.frame, {backgroundColor: surfaceTertiary.val}]}>
      {hasFailed ? (
        <ImageLoadError onRetry={() => void renew()} style={styles.failed} />
      ) : (
        <View>
          <MediaPreview
            key={attempt}
            uri={address}
            width={SHARE * (width - MARGINS)}
            maxHeight={300}
            style={styles.photo}
            onError={fail}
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
