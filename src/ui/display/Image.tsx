import {type ImageSource, Image as ImageView, type ImageProps as ImageViewProps} from 'expo-image';
import {useEffect, useMemo, useState} from 'react';

import {onRetryTriggered} from '@/core/retryTrigger';

import {splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';
import {getAssetCacheKey} from './assetCache';

export interface ImageProps extends Omit<ImageViewProps, keyof ViewStyleProps | 'source'>, ViewStyleProps {
  /** A URL, a source with options, or a bundled asset. */
  source: string | ImageSource | number;
}

function withCacheKey(source: ImageProps['source']) {
  if (typeof source === 'number') return source;
  const known = typeof source === 'string' ? {uri: source} : source;
  return known.uri ? {cacheKey: getAssetCacheKey(known.uri), ...known} : known;
}

/** Reloads a failed image on the next retry. */
function useRetryAfterError() {
  const [attempt, setAttempt] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    if (!hasFailed) return undefined;
    return onRetryTriggered(() => {
      setHasFailed(false);
      setAttempt(before => before + 1);
    });
  }, [hasFailed]);
  return {attempt, markFailed: () => setHasFailed(true)};
}

/**
 * An image that stays in the disk cache when its URL is signed again. Screen readers skip images without an `alt`, as
 * most accompany text.
 */
export function Image({source, style, alt = '', accessibilityLabel = alt, onError, ...props}: ImageProps) {
  const {style: own, rest} = splitStyleProps(props, useColors());
  const keyedSource = useMemo(() => withCacheKey(source), [source]);
  const {attempt, markFailed} = useRetryAfterError();
  return (
    <ImageView
      {...rest}
      key={attempt}
      accessibilityLabel={accessibilityLabel}
      source={keyedSource}
      style={[own, style]}
      onError={event => {
        markFailed();
        onError?.(event);
      }}
    />
  );
}
