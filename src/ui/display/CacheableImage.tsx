import type {ImageLoadEventData} from 'expo-image';
import {useEffect, useMemo, useRef} from 'react';

import {getAccessibleName} from '../getAccessibilityProps';
import {getCachedAssetUri} from './assetCache';
import {Image, type ImageProps} from './Image';

interface Dimensions {
  width: number;
  height: number;
}

/** Image sizes by URL, since the app started. */
const dimensionsByUri = new Map<string, Dimensions>();

/** Reserves the right space for an image that was displayed before, so list rows don't jump. */
export const getCachedDimensions = (uri: string) => dimensionsByUri.get(getCachedAssetUri(uri).uri);

/** For an uploaded photo, whose URL changes from a local file to the server's. */
export function copyDimensions(fromUri: string, toUri: string) {
  const known = getCachedDimensions(fromUri);
  if (known) dimensionsByUri.set(getCachedAssetUri(toUri).uri, known);
}

export interface CacheableImageProps extends Omit<ImageProps, 'source'> {
  uri: string;
  /** Called once per image, with its original size. */
  onDimensionsCalculated?: (dimensions: Dimensions) => void;
}

/** An image that doesn't reload when its URL is signed again, and reports its size. */
export function CacheableImage({
  uri,
  alt = getAccessibleName('image'),
  onDimensionsCalculated,
  onLoad,
  onError,
  ...props
}: CacheableImageProps) {
  const cachedUri = useMemo(() => getCachedAssetUri(uri).uri, [uri]);
  const reportedUri = useRef<string>(null);

  const report = (dimensions: Dimensions) => {
    if (reportedUri.current === cachedUri) return;
    reportedUri.current = cachedUri;
    onDimensionsCalculated?.(dimensions);
  };

  useEffect(() => {
    const known = dimensionsByUri.get(cachedUri);
    if (known) report(known);
    // oxlint-disable-next-line react/exhaustive-deps -- report once per image, not when the callback changes
  }, [cachedUri]);

  const handleLoad = (event: ImageLoadEventData) => {
    const {width, height} = event.source;
    dimensionsByUri.set(cachedUri, {width, height});
    report({width, height});
    onLoad?.(event);
  };

  return (
    <Image
      {...props}
      alt={alt}
      source={cachedUri}
      onLoad={handleLoad}
      onError={event => {
        console.error(event.error);
        onError?.(event);
      }}
    />
  );
}
