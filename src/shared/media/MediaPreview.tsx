/*
 * Shows media inside other content and leads to its full-screen form. An image becomes a button
 * that opens ImageViewer, where the full `uri` is used even if the preview shows a thumbnail. A
 * video goes to VideoPlayer instead and uses only the address, width and height.
 */
import {useState} from 'react';
import {type GestureResponderEvent, StyleSheet} from 'react-native';

import {VideoPlayer} from '@/shared/playback';
import {Stack} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';

import {FullWidthImage, type FullWidthImageProps} from './FullWidthImage';
import {ImageViewer} from './ImageViewer';

interface MediaPreviewProps extends FullWidthImageProps {
  type?: 'image' | 'video';
  /** A smaller version for the preview. Ignored for videos. */
  thumbnailUri?: string;
  /**
   * Called in addition to opening the viewer, not in place of it. Videos do not call it.
   */
  onPress?: (event: GestureResponderEvent) => void;
}

export function MediaPreview({type = 'image', uri, thumbnailUri, onPress, ...image}: MediaPreviewProps) {
  // Stays above the early return for videos, because hooks must run in the same order on each
  // render.
  const [isViewerOpen, setIsViewerOpen] = useState(false);
  if (type === 'video') {
    return (
      <Stack width={image.width} height={image.height}>
        <VideoPlayer src={uri} playInFullscreen style={styles.video} />
      </Stack>
    );
  }
  return (
    <>
      <Stack
        accessibilityRole="button"
        accessibilityLabel={image.alt ?? getAccessibleName('image')}
        alignSelf="flex-start"
        onPress={event => {
          setIsViewerOpen(true);
          onPress?.(event);
        }}
      >
        <FullWidthImage uri={thumbnailUri || uri} {...image} />
      </Stack>
      <ImageViewer uri={uri} alt={image.alt} isOpen={isViewerOpen} onClose={() => setIsViewerOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({video: {flex: 1, width: '100%', height: '100%'}});
