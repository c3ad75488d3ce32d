import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {createPortal} from 'react-dom';

import {AboveOverlaysOutlet} from './layers';
import {useOverlayFrame} from './OverlayHost';
import type {OverlayLayerProps} from './OverlayLayer.types';

export function OverlayLayer({onRequestClose, children}: OverlayLayerProps) {
  const frame = useOverlayFrame();
  if (!frame) throw new Error('An overlay needs an OverlayHost around it');
  const outlet = frame.outlet as unknown as HTMLElement | null;
  const [layer, setLayer] = useState<View | null>(null);
  useModality(layer as unknown as HTMLElement | null, onRequestClose);
  return (
    outlet &&
    createPortal(
      <View ref={setLayer} role="dialog" aria-modal tabIndex={-1} style={[StyleSheet.absoluteFill, styles.layer]}>
        {children}
        <AboveOverlaysOutlet />
      </View>,
      outlet,
    )
  );
}

/** While the layer is there, all that lies under it takes no focus and no presses, and Escape goes to the topmost layer. */
function useModality(layer: HTMLElement | null, onRequestClose?: () => void) {
  // Read before the layer is drawn: what lies under it loses the focus then.
  const [openedFrom] = useState(() => document.activeElement);
  const requestClose = useRef(onRequestClose);
  useEffect(() => {
    requestClose.current = onRequestClose;
  });

  useEffect(() => {
    const outlet = layer?.parentElement;
    if (!outlet) return;
    const app = outlet.previousElementSibling;
    const under = [app, ...outlet.children].filter(element => element instanceof HTMLElement && element !== layer);
    under.forEach(element => element?.toggleAttribute('inert', true));
    if (!layer.contains(document.activeElement)) layer.focus({preventScroll: true});

    const closeByEscape = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || event.isComposing || outlet.lastElementChild !== layer) return;
      event.stopPropagation();
      requestClose.current?.();
    };
    // Text fields keep key events to themselves: only the way down to them sees Escape.
    window.addEventListener('keydown', closeByEscape, true);
    return () => {
      window.removeEventListener('keydown', closeByEscape, true);
      (outlet.lastElementChild ?? app)?.removeAttribute('inert');
      if (openedFrom instanceof HTMLElement) openedFrom.focus({preventScroll: true});
    };
  }, [layer, openedFrom]);
}

const styles = StyleSheet.create({layer: {outlineWidth: 0}});
