import {createContext, type ReactNode, useContext, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {pressWatch} from './lastPress';
import {SecondPressGuard} from './secondPress';

interface Frame {
  /** Where a browser draws overlays: over the app, inside its frame. */
  outlet: View | null;
  /** How wide the app is drawn. On a wide window that is less than the window. */
  width?: number;
}

const FrameContext = createContext<Frame | null>(null);

export const useOverlayFrame = () => useContext(FrameContext);

/** Stands once around the app, inside the frame that the app is drawn in: overlays stay within it. */
export function OverlayHost({children}: {children: ReactNode}) {
  const [outlet, setOutlet] = useState<View | null>(null);
  const [width, setWidth] = useState<number>();
  const frame = useMemo(() => ({outlet, width}), [outlet, width]);
  return (
    <FrameContext value={frame}>
      <View {...pressWatch} style={styles.host} onLayout={event => setWidth(event.nativeEvent.layout.width)}>
        <View style={styles.host}>{children}</View>
        <View ref={setOutlet} style={StyleSheet.absoluteFill} pointerEvents="box-none" />
        <SecondPressGuard frameWidth={width} />
      </View>
    </FrameContext>
  );
}

const styles = StyleSheet.create({host: {flex: 1}});
