/*
 * Shows a button in place of an image that failed to load. A press does not call `onRetry`
 * directly: it calls triggerRetry, and the subscription made in the effect is what runs the
 * callback.
 */
import {useEffect} from 'react';
import {Pressable, type StyleProp, StyleSheet, type ViewStyle} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onRetryTriggered, triggerRetry} from '@/core/retryTrigger';
import {useMobileTranslation} from '@/i18n';
import {Icon, Text} from '@/ui';

interface ImageLoadErrorProps {
  onRetry: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Also retries automatically when the network returns. */
export function ImageLoadError({onRetry, style}: ImageLoadErrorProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // Callers such as ImageViewer pass a new arrow function on each render, so the subscription
  // holds this wrapper instead.
  const retry = useLatestCallback(onRetry);
  // The effect returns the result of onRetryTriggered, which React runs as the cleanup.
  useEffect(() => onRetryTriggered(retry), [retry]);
  return (
    <Pressable accessibilityRole="button" onPress={triggerRetry} style={[styles.box, style]}>
      <Icon name="PictureIcon" color="$textSecondary" />
      <Text variant="subtitle2Bold" color="$textSecondary">
        {t('try_again')}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({box: {alignItems: 'center', justifyContent: 'center', gap: 8}});
