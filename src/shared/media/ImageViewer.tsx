import {useState} from 'react';
import {StyleSheet, useWindowDimensions} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {clamp, useAnimatedStyle, useSharedValue, withSpring, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';

import {CenteredActivityIndicator} from '@/shared/screen';
import {IconButton} from '@/ui';
import {CacheableImage} from '@/ui/display/CacheableImage';
import {getAccessibilityProps, getAccessibleName} from '@/ui/getAccessibilityProps';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';
import {useFade} from '@/ui/overlays/useFade';

import {ImageLoadError} from './ImageLoadError';

interface ImageViewerProps {
  uri: string;
  /** What it shows, for a screen reader. */
  alt?: string;
  isOpen: boolean;
  onClose: () => void;
}

const MAX_SCALE = 5;
const DOUBLE_TAP_SCALE = 2.5;
/** How far the picture is dragged down to close it. */
const CLOSING_DISTANCE = 100;
const settle = {duration: 200};

/** One picture over the whole screen: pinch or double-tap to look closer, drag it away to close. */
export function ImageViewer({uri, alt = getAccessibleName('image'), isOpen, onClose}: ImageViewerProps) {
  const {isDrawn, fadeStyle} = useFade(isOpen);
  if (!isDrawn) return null;
  return (
    <OverlayLayer isOpen={isOpen} label={alt} onRequestClose={onClose}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.screen, fadeStyle]}>
        <ZoomableImage uri={uri} alt={alt} onDragAway={onClose} />
        <CloseButton onPress={onClose} />
      </Animated.View>
    </OverlayLayer>
  );
}

function CloseButton({onPress}: {onPress: () => void}) {
  const {top} = useSafeAreaInsets();
  return (
    <IconButton
      icon="CloseIcon"
      size="lg"
      variant="primaryLight"
      position="absolute"
      top={top + 8}
      right={8}
      backgroundColor="$surfaceOverlay"
      onPress={onPress}
      {...getAccessibilityProps('button', 'close')}
    />
  );
}

function ZoomableImage({uri, alt, onDragAway}: {uri: string; alt: string; onDragAway: () => void}) {
  const window = useWindowDimensions();
  const [status, setStatus] = useState<'loading' | 'shown' | 'failed'>('loading');
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const start = useSharedValue({scale: 1, x: 0, y: 0});
  const remember = () => {
    'worklet';
    start.set({scale: scale.get(), x: x.get(), y: y.get()});
  };
  /** Lets the picture's edge come no further than the screen's. */
  const bringBack = () => {
    'worklet';
    const farthest = (side: number) => (side * (scale.get() - 1)) / 2;
    x.set(withTiming(clamp(x.get(), -farthest(window.width), farthest(window.width)), settle));
    y.set(withTiming(clamp(y.get(), -farthest(window.height), farthest(window.height)), settle));
  };

  const pinch = Gesture.Pinch()
    .onStart(remember)
    .onUpdate(event => scale.set(clamp(start.get().scale * event.scale, 1, MAX_SCALE)))
    .onEnd(bringBack);
  const drag = Gesture.Pan()
    .averageTouches(true)
    .onStart(remember)
    .onUpdate(({translationX, translationY}) => {
      x.set(scale.get() > 1 ? start.get().x + translationX : 0);
      y.set(start.get().y + translationY);
    })
    .onEnd(({translationY}) => {
      if (scale.get() === 1 && Math.abs(translationY) > CLOSING_DISTANCE) scheduleOnRN(onDragAway);
      else bringBack();
    });
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .onEnd(() => {
      scale.set(withSpring(scale.get() > 1 ? 1 : DOUBLE_TAP_SCALE, {dampingRatio: 1, duration: 300}));
      x.set(withTiming(0, settle));
      y.set(withTiming(0, settle));
    });

  const style = useAnimatedStyle(() => ({
    transform: [{translateX: x.get()}, {translateY: y.get()}, {scale: scale.get()}],
  }));
  return (
    <>
      {status === 'loading' && <CenteredActivityIndicator size="lg" color="white" />}
      <GestureDetector gesture={Gesture.Simultaneous(pinch, drag, doubleTap)}>
        <Animated.View style={[StyleSheet.absoluteFill, style]}>
          <CacheableImage
            uri={uri}
            alt={alt}
            contentFit="contain"
            style={styles.picture}
            onLoad={() => setStatus('shown')}
            onError={() => setStatus('failed')}
          />
        </Animated.View>
      </GestureDetector>
      {status === 'failed' && <ImageLoadError onRetry={() => setStatus('loading')} style={styles.failed} />}
    </>
  );
}

const styles = StyleSheet.create({
  screen: {backgroundColor: 'black', justifyContent: 'center'},
  failed: {alignSelf: 'center', padding: 24, borderRadius: 12, backgroundColor: 'white'},
  // A phone decodes a picture for the size in which it is laid out: at twice the screen's there is more to see in it when it is
  // enlarged, and it still fits into memory.
  picture: {position: 'absolute', width: '200%', height: '200%', top: '-50%', left: '-50%', transform: [{scale: 0.5}]},
});
