import {useEffect, useId, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {createPortal} from 'react-dom';

import {backButton} from '@/platform/backButton';

import {AboveOverlaysOutlet} from './layers';
import {openOverlays, useOpenOverlay} from './openOverlays';
import {useOverlayFrame} from './OverlayHost';
import type {OverlayLayerProps} from './OverlayLayer.types';

export function OverlayLayer({isOpen = true, label, onRequestClose, holdsWork, children}: OverlayLayerProps) {
  useOpenOverlay(isOpen, {onBack: onRequestClose, holdsWork});
  const frame = useOverlayFrame();
  if (!frame) throw new Error('An overlay needs an OverlayHost around it');
  const outlet = frame.outlet as unknown as HTMLElement | null;
  const [layer, setLayer] = useState<View | null>(null);
  useModality(layer as unknown as HTMLElement | null, isOpen, onRequestClose);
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
        aria-modal
        aria-label={label}
        tabIndex={-1}
        style={[StyleSheet.absoluteFill, styles.layer]}
      >
        {children}
        <AboveOverlaysOutlet isOpen={isOpen} />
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

const openLayers = new Set<Element>();
/** The topmost open layer, or the app below them all. */
const findTop = (outlet: Element) =>
  [...outlet.children].filter(layer => openLayers.has(layer)).at(-1) ?? outlet.previousElementSibling;

/** Only what lies on top takes the focus and presses. A layer that fades away lets them through. */
function keepOthersInert(outlet: Element) {
  const top = findTop(outlet);
  for (const element of [outlet.previousElementSibling, ...outlet.children]) {
    element?.toggleAttribute('inert', element !== top);
  }
}

/** While the layer is open, Escape and the back button go to it, unless another one lies above. */
function useModality(layer: HTMLElement | null, isOpen: boolean, onRequestClose?: () => void) {
  // Read before the layer is drawn: what lies under it loses the focus then.
  const [openedFrom] = useState(() => document.activeElement);
  const requestClose = useRef(onRequestClose);
  useEffect(() => {
    requestClose.current = onRequestClose;
  });

  useEffect(() => {
    const outlet = layer?.parentElement;
    if (!outlet || !isOpen) return;
    openLayers.add(layer);
    keepOthersInert(outlet);
    if (!layer.contains(document.activeElement)) layer.focus({preventScroll: true});

    const closeByEscape = (event: KeyboardEvent) => {
      if (event.key !== 'Escape' || event.isComposing || findTop(outlet) !== layer) return;
      event.preventDefault();
      event.stopPropagation();
      requestClose.current?.();
    };
    // Text fields keep key events to themselves: only the way down to them sees Escape.
    window.addEventListener('keydown', closeByEscape, true);
    const giveBack = backButton.take({isInFront: () => true, onBack: openOverlays.dismissTop});
    return () => {
      window.removeEventListener('keydown', closeByEscape, true);
      giveBack();
      openLayers.delete(layer);
      keepOthersInert(outlet);
      if (openedFrom instanceof HTMLElement) openedFrom.focus({preventScroll: true});
    };
  }, [layer, isOpen, openedFrom]);
}

// The focus that it takes when it opens shows nowhere: a browser draws its own style of ring in any width.
const styles = StyleSheet.create({layer: {outlineWidth: 0, outlineStyle: 'solid'}});
