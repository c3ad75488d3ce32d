import {useState} from 'react';
import {StyleSheet} from 'react-native';
import Animated from 'react-native-reanimated';

import {createEvents, useEvents} from '@/core/events';

import {DialogContent, type DialogOptions} from './DialogContent';
import {FreezeWhile} from './FreezeWhile';
import {OverlayLayer} from './OverlayLayer';
import {useFade} from './useFade';

interface DialogProps extends DialogOptions {
  open: boolean;
}

const events = createEvents<Record<'show' | 'hide', (options: DialogOptions) => void>>();

/**
 * A dialog that closes only with its buttons. The back button counts as "Cancel", if there is one. Open it from
 * anywhere with `Dialog.show`.
 */
export function Dialog({open, ...options}: DialogProps) {
  const {isRendered, fadeStyle} = useFade(open);
  if (!isRendered) return null;
  return (
    <OverlayLayer isOpen={open} onRequestClose={options.onBack ?? (options.cancelLabel ? options.onCancel : undefined)}>
      <Animated.View style={[StyleSheet.absoluteFill, fadeStyle]} pointerEvents={open ? 'auto' : 'none'}>
        <FreezeWhile condition={!open}>
          <DialogContent {...options} />
        </FreezeWhile>
      </Animated.View>
    </OverlayLayer>
  );
}

function Container() {
  const [shown, setShown] = useState<DialogOptions | null>(null);
  useEvents(events, {
    show: setShown,
    hide: options => setShown(current => (current === options ? null : current)),
  });
  // The handler may have opened another dialog.
  const close = () => setShown(current => (current === shown ? null : current));
  const submit = () => {
    shown?.onSubmit?.();
    close();
  };
  const cancel = () => {
    close();
    shown?.onCancel?.();
  };
  const goBack = () => {
    close();
    shown?.onBack?.();
  };
  return (
    <Dialog {...shown} open={shown !== null} onSubmit={submit} onCancel={cancel} onBack={shown?.onBack && goBack} />
  );
}

Dialog.Container = Container;
Dialog.show = (options: DialogOptions & {onSubmit: () => void}) => events.emit('show', options);
/** Closes a dialog that is no longer relevant. Pass the same `options` object as to `show`. */
Dialog.hide = (options: DialogOptions) => events.emit('hide', options);
