import {Modal, StyleSheet} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';

import {DoublePressGuard} from './doublePress';
import {AboveOverlaysOutlet} from './openOverlays';
import type {OverlayLayerProps} from './OverlayLayer.types';
import {useRegisterOverlay} from './overlayStack';

/**
 * A layer that covers the app and traps touches and focus. On phones it is a native modal, so its content keeps the
 * React contexts of the component that renders it.
 */
export function OverlayLayer({isOpen = true, onRequestClose, hasUnsavedWork, children}: OverlayLayerProps) {
  const isTop = useRegisterOverlay(isOpen, {onBack: onRequestClose, hasUnsavedWork});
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
