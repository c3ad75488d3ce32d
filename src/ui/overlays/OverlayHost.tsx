/*
 * Stacks the app, the element for browser overlays and a press guard under shared press listeners.
 */
import {createContext, type ReactNode, useContext, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {DoublePressGuard} from './doublePress';
import {pressListeners} from './getLastPress';

const OutletContext = createContext<View | null>(null);

/** The element that contains all overlays in browsers. */
export const useOverlayOutlet = () => useContext(OutletContext);

/** Wraps the whole app, once. */
export function OverlayHost({children}: {children: ReactNode}) {
  // State instead of a ref, so that overlays waiting for the element render again once it is
  // mounted.
  const [outlet, setOutlet] = useState<View | null>(null);
  // In browsers, `OverlayLayer` takes the sibling right before the outlet as the app, so these two
  // views must stay adjacent and in this order.
  return (
    <OutletContext value={outlet}>
      <View {...pressListeners} style={styles.host}>
        <View style={styles.host}>{children}</View>
        <View ref={setOutlet} style={StyleSheet.absoluteFill} pointerEvents="box-none" />
        <DoublePressGuard />
      </View>
    </OutletContext>
  );
}

const styles = StyleSheet.create({host: {flex: 1}});
