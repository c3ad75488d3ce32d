import {type ImageSource, Image as ImageView, type ImageProps as ImageViewProps} from 'expo-image';
import {useEffect, useMemo, useState} from 'react';

import {onRetryTriggered} from '@/core/retryTrigger';

import {splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';
import {getAssetCacheKey} from './assetCache';

export interface ImageProps extends Omit<ImageViewProps, keyof ViewStyleProps | 'source'>, ViewStyleProps {
  /** An address, an address with more about it, or a picture that comes with the app. */
  source: string | ImageSource | number;
}

function withCacheKey(source: ImageProps['source']) {
  if (typeof source === 'number') return source;
  const known = typeof source === 'string' ? {uri: source} : source;
  return known.uri ? {cacheKey: getAssetCacheKey(known.uri), ...known} : known;
}

/** A picture that didn't come is asked for again as soon as it may. */
function useAttempts() {
  const [attempt, setAttempt] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    if (!hasFailed) return undefined;
    return onRetryTriggered(() => {
      setHasFailed(false);
      setAttempt(before => before + 1);
    });
  }, [hasFailed]);
  return {attempt, noteFailure: () => setHasFailed(true)};
}

/**
 * A picture that the disk cache finds again after its address was signed anew. Screen readers pass over one without an `alt`:
 * most stand beside their words.
 */
export function Image({source, style, alt = '', accessibilityLabel = alt, onError, ...props}: ImageProps) {
  const {style: own, rest} = splitStyleProps(props, useColors());
  const keyedSource = useMemo(() => withCacheKey(source), [source]);
  const {attempt, noteFailure} = useAttempts();
  return (
    <ImageView
      {...rest}
      key={attempt}
      accessibilityLabel={accessibilityLabel}
      source={keyedSource}
      style={[own, style]}
      onError={event => {
        noteFailure();
        onError?.(event);
      }}
    />
  );
}
