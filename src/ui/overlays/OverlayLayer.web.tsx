import {useEffect, useId, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {createPortal} from 'react-dom';

import {backButton} from '@/platform/backButton';

import {AboveOverlaysOutlet} from './openOverlays';
import {overlayStack, useRegisterOverlay} from './overlayStack';
import {useOverlayOutlet} from './OverlayHost';
import type {OverlayLayerProps} from './OverlayLayer.types';

export function OverlayLayer({isOpen = true, label, onRequestClose, hasUnsavedWork, children}: OverlayLayerProps) {
  const isTop = useRegisterOverlay(isOpen, {onBack: onRequestClose, hasUnsavedWork});
  const outlet = useOverlayOutlet() as unknown as HTMLElement | null;
  const [layer, setLayer] = useState<View | null>(null);
  useModality(layer as unknown as HTMLElement | null, isOpen);
  const id = useId();
  // Runs after every render, because the title is part of the children.
  useEffect(() => {
    if (layer) labelByTitle(layer as unknown as HTMLElement, {id, hasLabel: Boolean(label)});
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

/** Labels the layer with its title or, without a title and label, with its whole content. */
function labelByTitle(layer: HTMLElement, {id, hasLabel}: {id: string; hasLabel: boolean}) {
  const title = layer.querySelector('h1, h2, [role=heading]') ?? (hasLabel ? null : layer);
  if (!title) return layer.removeAttribute('aria-labelledby');
  title.id ||= id;
  layer.setAttribute('aria-labelledby', title.id);
}

/** Only the topmost open layer, or the app if there is none, can be focused and pressed. */
function makeOthersInert(outlet: Element) {
  const app = outlet.previousElementSibling;
  const top = [...outlet.querySelectorAll(':scope > [aria-modal=true]')].at(-1) ?? app;
  for (const element of [app, ...outlet.children]) element?.toggleAttribute('inert', element !== top);
}

function useModality(layer: HTMLElement | null, isOpen: boolean) {
  // Read before the layer mounts, as the rest then becomes inert and loses the focus.
  const [previousFocus] = useState(() => document.activeElement);
  useEffect(() => {
    const outlet = layer?.parentElement;
    if (!outlet || !isOpen) return;
    makeOthersInert(outlet);
    if (!layer.contains(document.activeElement)) layer.focus({preventScroll: true});
    const releaseBackButton = backButton.addListener({isInFront: () => true, onBack: overlayStack.dismissTop});
    return () => {
      releaseBackButton();
      makeOthersInert(outlet);
      if (previousFocus instanceof HTMLElement) previousFocus.focus({preventScroll: true});
    };
  }, [layer, isOpen, previousFocus]);
}

// The layer itself needs no focus ring. `outlineWidth` alone doesn't hide the browser's own.
const styles = StyleSheet.create({layer: {outlineWidth: 0, outlineStyle: 'solid'}});
