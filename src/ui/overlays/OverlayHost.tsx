import {createContext, type ReactNode, useContext, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {DoublePressGuard} from './doublePress';
import {pressWatch} from './lastPress';

const OutletContext = createContext<View | null>(null);

/** Where a browser draws overlays: over the app. */
export const useOverlayOutlet = () => useContext(OutletContext);

/** Stands once around the app. */
export function OverlayHost({children}: {children: ReactNode}) {
  const [outlet, setOutlet] = useState<View | null>(null);
  return (
    <OutletContext value={outlet}>
      <View {...pressWatch} style={styles.host}>
        <View style={styles.host}>{children}</View>
        <View ref={setOutlet} style={StyleSheet.absoluteFill} pointerEvents="box-none" />
        <DoublePressGuard />
      </View>
    </OutletContext>
  );
}

const styles = StyleSheet.create({host: {flex: 1}});
