import {Modal, StyleSheet} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';

import {DoublePressGuard} from './doublePress';
import {AboveOverlaysOutlet} from './layers';
import type {OverlayLayerProps} from './OverlayLayer.types';
import {useOpenOverlay} from './overlayStack';

/**
 * A layer over the whole app that keeps touches and the focus inside. The phone draws it in a window of its own, so its
 * content keeps the contexts of the component that shows it.
 */
export function OverlayLayer({isOpen = true, onRequestClose, hasUnsavedWork, children}: OverlayLayerProps) {
  const isTop = useOpenOverlay(isOpen, {onBack: onRequestClose, hasUnsavedWork});
  return (
    <Modal
      transparent
      visible
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      onRequestClose={onRequestClose}
    >
      <GestureHandlerRootView style={styles.window}>
        {children}
        {isTop && <AboveOverlaysOutlet />}
        <DoublePressGuard />
      </GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({window: {flex: 1}});
