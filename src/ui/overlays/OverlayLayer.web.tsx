import {useEffect, useId, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {createPortal} from 'react-dom';

import {AboveOverlaysOutlet} from './layers';
import {useOverlayFrame} from './OverlayHost';
import type {OverlayLayerProps} from './OverlayLayer.types';

export function OverlayLayer({label, onRequestClose, children}: OverlayLayerProps) {
  const frame = useOverlayFrame();
  if (!frame) throw new Error('An overlay needs an OverlayHost around it');
  const outlet = frame.outlet as unknown as HTMLElement | null;
  const [layer, setLayer] = useState<View | null>(null);
  useModality(layer as unknown as HTMLElement | null, onRequestClose);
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
        <AboveOverlaysOutlet />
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

/**
 * While the layer is there, all that lies under it takes no focus and no presses, and Escape and the back button go to the
 * topmost layer.
 */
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
      // Or the browser would tell the watcher too.
      event.preventDefault();
      event.stopPropagation();
      requestClose.current?.();
    };
    const stopWatching = watchBackButton(() => requestClose.current?.());
    // Text fields keep key events to themselves: only the way down to them sees Escape.
    window.addEventListener('keydown', closeByEscape, true);
    return () => {
      window.removeEventListener('keydown', closeByEscape, true);
      stopWatching();
      (outlet.lastElementChild ?? app)?.removeAttribute('inert');
      if (openedFrom instanceof HTMLElement) openedFrom.focus({preventScroll: true});
    };
  }, [layer, openedFrom]);
}

interface CloseWatcher extends EventTarget {
  destroy: () => void;
}

/** A browser that knows close watchers asks the newest one before a phone's back button leaves the page. */
function watchBackButton(onBack: () => void) {
  const {CloseWatcher} = window as {CloseWatcher?: new () => CloseWatcher};
  if (!CloseWatcher) return () => undefined;
  let watcher: CloseWatcher;
  const watch = () => {
    watcher = new CloseWatcher();
    watcher.addEventListener('close', () => {
      // It asks once, but the layer may stay.
      watch();
      onBack();
    });
  };
  watch();
  return () => watcher.destroy();
}

const styles = StyleSheet.create({layer: {outlineWidth: 0}});
