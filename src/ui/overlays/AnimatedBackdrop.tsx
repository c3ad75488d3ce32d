/*
 * Shows a single element over a dimmed app, rendered directly or through `show` and `hide`. Those
 * emit an event whose content the mounted `Container` stores, and having content is what opens the
 * layer. One timer at module level serves all calls, so `setContent` cancels it before each change
 * and `show` may start a new one afterwards.
 */
import {opacify} from 'color2k';
import {type ReactNode, useLayoutEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated from 'react-native-reanimated';

import {createEvents, useEvents} from '@/core/events';

import {useColors} from '../theme/VexiaThemeProvider';
import {Backdrop} from './Backdrop';
import {OverlayLayer} from './OverlayLayer';
import {Toast} from './Toast';
import {useFade} from './useFade';

interface AnimatedBackdropProps {
  content?: ReactNode;
  onDismiss?: () => void;
}

interface ShowOptions {
  content: ReactNode;
  autoHideAfter?: number;
}

const events = createEvents<{setContent: (content: ReactNode) => void}>();
let autoHide: ReturnType<typeof setTimeout> | undefined;

function setContent(content: ReactNode) {
  // The timer belongs to the previous content.
  clearTimeout(autoHide);
  events.emit('setContent', content);
}

/** Dims the app and centres one element on top. Open it from anywhere with `AnimatedBackdrop.show`. */
export function AnimatedBackdrop({content, onDismiss}: AnimatedBackdropProps) {
  const {surfaceOverlay} = useColors();
  const isOpen = Boolean(content);
  // The layer outlasts `isOpen` for the fade-out. The content is already gone by then, so only the
  // dimming fades.
  const {isRendered, fadeStyle} = useFade(isOpen);
  // The content usually confirms the same success.
  useLayoutEffect(() => {
    // Runs when the backdrop opens, not when its content is swapped while open.
    if (isOpen) Toast.hideSuccesses();
  }, [isOpen]);
  if (!isRendered) return null;
  return (
    <OverlayLayer isOpen={isOpen} onRequestClose={onDismiss}>
      <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: opacify(surfaceOverlay, 0.2)}, fadeStyle]}>
        <Backdrop testID="animated-backdrop" onPress={onDismiss} />
      </Animated.View>
      <View style={[StyleSheet.absoluteFill, styles.center]} pointerEvents="box-none">
        {content}
      </View>
    </OverlayLayer>
  );
}

function Container() {
  const [content, updateContent] = useState<ReactNode>(null);
  useEvents(events, {setContent: updateContent});
  return <AnimatedBackdrop content={content} onDismiss={AnimatedBackdrop.hide} />;
}

AnimatedBackdrop.Container = Container;
AnimatedBackdrop.show = ({content, autoHideAfter}: ShowOptions) => {
  setContent(content);
  // Must follow `setContent`, which would otherwise cancel the new timer. Zero or no delay leaves
  // the content up until it is hidden or replaced. If A is shown for 3000 ms and B replaces it
  // after 1000 ms, A's timer is cancelled and can't close B 2000 ms later.
  if (autoHideAfter) autoHide = setTimeout(AnimatedBackdrop.hide, autoHideAfter);
};
AnimatedBackdrop.hide = () => setContent(null);

export const animatedWithBackdrop = (content: ReactNode) => AnimatedBackdrop.show({content});

const styles = StyleSheet.create({
  center: {alignItems: 'center', justifyContent: 'center'},
});
