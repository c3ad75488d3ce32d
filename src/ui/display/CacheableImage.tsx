import type {ImageLoadEventData} from 'expo-image';
import {useEffect, useMemo, useRef} from 'react';

import {getAccessibleName} from '../getAccessibilityProps';
import {getCachedAssetUri} from './assetCache';
import {Image, type ImageProps} from './Image';

interface Dimensions {
  width: number;
  height: number;
}

/** The size of each picture that was shown since the app started. */
const dimensionsByUri = new Map<string, Dimensions>();

/** Lets a picture that was shown before have its size from the start: in a list nothing moves as it comes back. */
export const getCachedDimensions = (uri: string) => dimensionsByUri.get(getCachedAssetUri(uri).uri);

/** For a picture that was shown under another address: as a file on the phone, before it was sent. */
export function copyDimensions(fromUri: string, toUri: string) {
  const known = getCachedDimensions(fromUri);
  if (known) dimensionsByUri.set(getCachedAssetUri(toUri).uri, known);
}

export interface CacheableImageProps extends Omit<ImageProps, 'source'> {
  uri: string;
  /** Told the size in which the picture was loaded, for its proportions: once for each picture. */
  onDimensionsCalculated?: (dimensions: Dimensions) => void;
}

/** A picture that keeps its source when its address is signed anew, and that tells its size. */
export function CacheableImage({
  uri,
  alt = getAccessibleName('image'),
  onDimensionsCalculated,
  onLoad,
  onError,
  ...props
}: CacheableImageProps) {
  const shownUri = useMemo(() => getCachedAssetUri(uri).uri, [uri]);
  const reportedUri = useRef<string>(null);

  const report = (dimensions: Dimensions) => {
    if (reportedUri.current === shownUri) return;
    reportedUri.current = shownUri;
    onDimensionsCalculated?.(dimensions);
  };

  useEffect(() => {
    const known = dimensionsByUri.get(shownUri);
    if (known) report(known);
    // oxlint-disable-next-line react/exhaustive-deps -- another callback alone is no reason to report again
  }, [shownUri]);

  const handleLoad = (event: ImageLoadEventData) => {
    const {width, height} = event.source;
    dimensionsByUri.set(shownUri, {width, height});
    report({width, height});
    onLoad?.(event);
  };

  return (
    <Image
      {...props}
      alt={alt}
      source={shownUri}
      onLoad={handleLoad}
      onError={event => {
        console.error(event.error);
        onError?.(event);
      }}
    />
  );
}
