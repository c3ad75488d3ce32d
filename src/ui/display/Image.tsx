import {Image as ImageView, type ImageProps as ImageViewProps, type ImageSource} from 'expo-image';
import {useMemo} from 'react';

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

/**
 * A picture that the disk cache finds again after its address was signed anew. Screen readers pass over one without an `alt`:
 * most stand beside their words.
 */
export function Image({source, style, alt = '', accessibilityLabel = alt, ...props}: ImageProps) {
  const {style: own, rest} = splitStyleProps(props, useColors());
  const keyedSource = useMemo(() => withCacheKey(source), [source]);
  return <ImageView {...rest} accessibilityLabel={accessibilityLabel} source={keyedSource} style={[own, style]} />;
}
