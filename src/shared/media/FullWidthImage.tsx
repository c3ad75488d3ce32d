/*
 * Shows an image through CacheableImage at a size that fitImage works out from the image's
 * dimensions and the caller's limits. Dimensions reported by CacheableImage replace the assumed
 * ones, and the next render resizes the image and its placeholder together.
 */
import type {ImageStyle} from 'expo-image';
import {useMemo, useState} from 'react';
import {type StyleProp, StyleSheet, View} from 'react-native';

import {Skeleton} from '@/ui';
import {getCachedAssetUri} from '@/ui/display/assetCache';
import {CacheableImage, type CacheableImageProps, getCachedDimensions} from '@/ui/display/CacheableImage';
import {themeColors, vexiaLegacyKitTheme} from '@/ui/legacy';

import {fitImage} from './fitImage';

export interface FullWidthImageProps extends Omit<CacheableImageProps, 'style' | 'width' | 'height'> {
  width?: number;
  height?: number;
  maxWidth?: number;
  maxHeight?: number;
  style?: StyleProp<ImageStyle>;
}

/** A remote image in its own aspect ratio. Assumes 16:9 until the size is known. */
export function FullWidthImage({
  uri,
  width,
  height,
  maxWidth,
  maxHeight,
  style,
  onLoadEnd,
  ...props
}: FullWidthImageProps) {
  // The initialiser runs on mount only. After a change of `uri` the earlier dimensions stay in use
  // until new ones are reported.
  const [natural, setNatural] = useState(() => getCachedDimensions(uri) ?? {width: 160, height: 90});
  // Becomes true once and is not reset, so the skeleton covers the first load of a mounted
  // instance.
  const [isLoaded, setIsLoaded] = useState(false);
  const isCacheHit = useMemo(() => getCachedAssetUri(uri).isCacheHit, [uri]);
  const size = fitImage(natural, {width, height, maxWidth, maxHeight});
  return (
    <View>
      <CacheableImage
        {...props}
        uri={uri}
        style={[styles.image, size, style]}
        onDimensionsCalculated={setNatural}
        onLoadEnd={() => {
          // This handler takes the place of the caller's `onLoadEnd`, which is therefore kept out
          // of `props` and called from here.
          setIsLoaded(true);
          onLoadEnd?.();
        }}
      />
      {!isLoaded && !isCacheHit && (
        <View style={[styles.placeholder, size, style]} pointerEvents="none">
          <Skeleton width="100%" height="100%" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  image: {borderRadius: vexiaLegacyKitTheme.radii.xl, backgroundColor: themeColors.gray[300]},
  placeholder: {position: 'absolute', top: 0, left: 0, borderRadius: vexiaLegacyKitTheme.radii.xl, overflow: 'hidden'},
});
