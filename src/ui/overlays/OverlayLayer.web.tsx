import {useEffect, useId, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {createPortal} from 'react-dom';

import {backButton} from '@/platform/backButton';

import {AboveOverlaysOutlet} from './layers';
import {overlayStack, useOpenOverlay} from './overlayStack';
import {useOverlayOutlet} from './OverlayHost';
import type {OverlayLayerProps} from './OverlayLayer.types';

export function OverlayLayer({isOpen = true, label, onRequestClose, hasUnsavedWork, children}: OverlayLayerProps) {
  const isTop = useOpenOverlay(isOpen, {onBack: onRequestClose, hasUnsavedWork});
  const outlet = useOverlayOutlet() as unknown as HTMLElement | null;
  const [layer, setLayer] = useState<View | null>(null);
  useModality(layer as unknown as HTMLElement | null, isOpen);
  const id = useId();
  // After every change of what it shows: titles are drawn by whoever fills the layer.
  useEffect(() => {
    if (layer) nameAfterTitle(layer as unknown as HTMLElement, {id, hasLabel: Boolean(label)});
  });
  return (
    outlet &&
    createPortal(
      <View
        ref={setLayer}
        role="dialog"
        aria-modal={isOpen}
        aria-label={label}
        tabIndex={-1}
        style={[StyleSheet.absoluteFill, styles.layer]}
      >
        {children}
        {isTop && <AboveOverlaysOutlet />}
      </View>,
      outlet,
    )
  );
}

/** Calls a layer by its title or, without any name, by all that it says. */
function nameAfterTitle(layer: HTMLElement, {id, hasLabel}: {id: string; hasLabel: boolean}) {
  const title = layer.querySelector('h1, h2, [role=heading]') ?? (hasLabel ? null : layer);
  if (!title) return layer.removeAttribute('aria-labelledby');
  title.id ||= id;
  layer.setAttribute('aria-labelledby', title.id);
}

/** Only what lies on top takes the focus and presses: the last layer that is open, or the app below them all. */
function makeOthersInert(outlet: Element) {
  const app = outlet.previousElementSibling;
  const top = [...outlet.querySelectorAll(':scope > [aria-modal=true]')].at(-1) ?? app;
  for (const element of [app, ...outlet.children]) element?.toggleAttribute('inert', element !== top);
}

function useModality(layer: HTMLElement | null, isOpen: boolean) {
  // Read before the layer is drawn: what lies under it loses the focus then.
  const [openedFrom] = useState(() => document.activeElement);
  useEffect(() => {
    const outlet = layer?.parentElement;
    if (!outlet || !isOpen) return;
    makeOthersInert(outlet);
    if (!layer.contains(document.activeElement)) layer.focus({preventScroll: true});
    const restoreToDraft = backButton.take({isInFront: () => true, onBack: overlayStack.dismissTop});
    return () => {
      restoreToDraft();
      makeOthersInert(outlet);
      if (openedFrom instanceof HTMLElement) openedFrom.focus({preventScroll: true});
    };
  }, [layer, isOpen, openedFrom]);
}

// The focus that it takes when it opens shows nowhere: a browser draws its own style of ring in any width.
const styles = StyleSheet.create({layer: {outlineWidth: 0, outlineStyle: 'solid'}});
