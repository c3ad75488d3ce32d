/*
 * Shows one image over the whole screen and lets the user zoom, move and dismiss it. The gestures
 * write the scale and position to shared values, and an animated style turns these into a
 * transform without a React render for each movement. The loading status is ordinary React state
 * and decides whether the indicator or the error box accompanies the image.
 */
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
  /** Accessibility label. */
  alt?: string;
  isOpen: boolean;
  /**
   * Called by the close button, by the overlay's own close request and after a long vertical drag.
   * The caller has to set `isOpen` to false in response.
   */
  onClose: () => void;
}

const MAX_SCALE = 5;
const DOUBLE_TAP_SCALE = 2.5;
/** Distance to drag the image before it closes. */
const CLOSING_DISTANCE = 100;
const settleTiming = {duration: 200};

/** Full-screen image with pinch and double-tap zoom. Drag it vertically to close. */
export function ImageViewer({uri, alt = getAccessibleName('image'), isOpen, onClose}: ImageViewerProps) {
  const {isRendered, fadeStyle} = useFade(isOpen);
  // Leaving the tree here unmounts ZoomableImage, so the next opening starts at scale 1, centred
  // and loading.
  if (!isRendered) return null;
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
  // The button sits 8 points below the safe area: an inset of 47 puts it at 55.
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
  // The image stays mounted in each of these states. A retry only sets this back to 'loading', and
  // the image's next load or error event moves it on.
  const [status, setStatus] = useState<'loading' | 'shown' | 'failed'>('loading');
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  // The transform at the start of a gesture. Pinch and pan events report the total change since
  // their start, so adding them to the current values instead would count earlier movement again.
  const start = useSharedValue({scale: 1, x: 0, y: 0});
  const saveStart = () => {
    'worklet';
    start.set({scale: scale.get(), x: x.get(), y: y.get()});
  };
  /** Keeps the image edges from moving inside the screen edges. */
  const moveIntoBounds = () => {
    'worklet';
    // The image grows from its centre, so half of the extra size lies beyond each edge. With a
    // width of 400 and a scale of 2.5 that is 400 * 1.5 / 2 = 300, and x may run from -300 to 300.
    // At scale 1 the range is zero, which brings the image back to the centre.
    const farthest = (side: number) => (side * (scale.get() - 1)) / 2;
    x.set(withTiming(clamp(x.get(), -farthest(window.width), farthest(window.width)), settleTiming));
    y.set(withTiming(clamp(y.get(), -farthest(window.height), farthest(window.height)), settleTiming));
  };

  // A pinch that starts at 2.5 and spreads to three times the distance would give 7.5 and is held
  // at 5. Zooming out shrinks the permitted range, so the position has to be corrected at the end.
  const pinch = Gesture.Pinch()
    .onStart(saveStart)
    .onUpdate(event => scale.set(clamp(start.get().scale * event.scale, 1, MAX_SCALE)))
    .onEnd(moveIntoBounds);
  // The translation follows the average of the fingers, so the image can move along with a
  // two-finger pinch.
  const drag = Gesture.Pan()
    .averageTouches(true)
    .onStart(saveStart)
    .onUpdate(({translationX, translationY}) => {
      // Without zoom, sideways movement is dropped and only the vertical drag towards closing
      // remains.
      x.set(scale.get() > 1 ? start.get().x + translationX : 0);
      y.set(start.get().y + translationY);
    })
    .onEnd(({translationY}) => {
      // The pinch clamps to exactly 1, so the equality holds after zooming out fully. The
      // direction does not matter: -130 closes as 130 does, while 100 settles back. Gesture
      // callbacks run on the UI thread, so the React callback has to be scheduled on the RN
      // thread.
      if (scale.get() === 1 && Math.abs(translationY) > CLOSING_DISTANCE) scheduleOnRN(onDragAway);
      else moveIntoBounds();
    });
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .onEnd(() => {
      // Any zoom goes back to 1, and only an image at scale 1 is enlarged. Both cases recentre the
      // image, so the zoom aims at its middle and not at the tapped point. A damping ratio of 1
      // avoids overshooting.
      scale.set(withSpring(scale.get() > 1 ? 1 : DOUBLE_TAP_SCALE, {dampingRatio: 1, duration: 300}));
      x.set(withTiming(0, settleTiming));
      y.set(withTiming(0, settleTiming));
    });

  // Translating before scaling keeps x and y in screen points. In the other order they would be
  // multiplied by the scale, and the bounds in moveIntoBounds would no longer fit.
  const style = useAnimatedStyle(() => ({
    transform: [{translateX: x.get()}, {translateY: y.get()}, {scale: scale.get()}],
  }));
  // The order sets the layers: the indicator lies beneath the image, and the error box above it,
  // where it can receive the press. The gestures run simultaneously so that a pinch does not block
  // the drag.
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
  // Phones decode an image at its layout size. Twice the screen size keeps it sharp when zoomed and still fits into
  // memory.
  picture: {position: 'absolute', width: '200%', height: '200%', top: '-50%', left: '-50%', transform: [{scale: 0.5}]},
});
