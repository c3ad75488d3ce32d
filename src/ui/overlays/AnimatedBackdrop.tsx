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
  /** In milliseconds. */
  autoHideAfter?: number;
}

const events = createEvents<{setContent: (content: ReactNode) => void}>();
let autoHide: ReturnType<typeof setTimeout> | undefined;

function setContent(content: ReactNode) {
  // The timer belongs to the content that it was set for.
  clearTimeout(autoHide);
  events.emit('setContent', content);
}

/** Dims the whole app and centres one element over it. Any code shows one with `AnimatedBackdrop.show`. */
export function AnimatedBackdrop({content, onDismiss}: AnimatedBackdropProps) {
  const {surfaceOverlay} = useColors();
  const isShown = Boolean(content);
  const {isDrawn, fadeStyle} = useFade(isShown);
  // A celebration needn't be told twice.
  useLayoutEffect(() => {
    if (isShown) Toast.hideSuccesses();
  }, [isShown]);
  if (!isDrawn) return null;
  return (
    <OverlayLayer isOpen={isShown} onRequestClose={onDismiss}>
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
  const [content, store] = useState<ReactNode>(null);
  useEvents(events, {setContent: store});
  return <AnimatedBackdrop content={content} onDismiss={AnimatedBackdrop.hide} />;
}

AnimatedBackdrop.Container = Container;
AnimatedBackdrop.show = ({content, autoHideAfter}: ShowOptions) => {
  setContent(content);
  if (autoHideAfter) autoHide = setTimeout(AnimatedBackdrop.hide, autoHideAfter);
};
AnimatedBackdrop.hide = () => setContent(null);

export const animatedWithBackdrop = (content: ReactNode) => AnimatedBackdrop.show({content});

const styles = StyleSheet.create({
  center: {alignItems: 'center', justifyContent: 'center'},
});
