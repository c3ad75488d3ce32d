/*
 * Connects a `Sheet` to an `open` flag and keeps it mounted until it has finished closing. User
 * actions reach the parent through `onDismiss`. Once the parent sets `open` to false, the position
 * becomes -1, and the sheet's `onClosed` then leads to unmounting.
 */
import {useLayoutEffect, useState} from 'react';

import {ignoreDoublePress} from './doublePress';
import {FreezeWhile} from './FreezeWhile';
import {OverlayLayer} from './OverlayLayer';
import {Sheet, type SheetProps} from './Sheet';
import {useBackButton} from './useBackButton';
import {usePresence} from './usePresence';

interface ModalSheetProps extends Omit<SheetProps, 'position' | 'onPositionChange' | 'onPressOutside'> {
  open: boolean;
  /** Called when the user closes the sheet. Set `open` to false here. */
  onDismiss: () => void;
  closesOnPressOutside?: boolean;
  /** Covers only its parent, not the whole app. The uncovered part stays usable. */
  inPlace?: boolean;
  /** For sheets without a title. */
  accessibilityLabel?: string;
}

/** `open` may change during an animation. */
export function ModalSheet({
  open,
  onDismiss,
  onClosed,
  closesOnPressOutside = true,
  inPlace = false,
  accessibilityLabel,
  header,
  footer,
  children,
  ...props
}: ModalSheetProps) {
  const [snapPoint, setSnapPoint] = useState(0);
  const {isRendered, unmount} = usePresence(open, () => {
    // Without the reset, a snippet pulled up to snap point 1 would reopen there instead of at 0.
    setSnapPoint(0);
    onClosed?.();
  });
  const dismiss = () => {
    // While the sheet closes, `open` is already false, so another press doesn't call `onDismiss`
    // again.
    if (open) onDismiss();
  };
  const isOpenInPlace = inPlace && open;
  useBackButton(isOpenInPlace, dismiss);
  // The function is returned as the cleanup, so it runs when an in-place sheet closes or unmounts,
  // not when it opens.
  useLayoutEffect(() => (isOpenInPlace ? ignoreDoublePress : undefined), [isOpenInPlace]);
  if (!isRendered) return null;
  const sheet = (
    <Sheet
      {...props}
      position={open ? snapPoint : -1}
      onPositionChange={position => (position < 0 ? dismiss() : setSnapPoint(position))}
      onPressOutside={closesOnPressOutside ? dismiss : undefined}
      onClosed={unmount}
      header={<FreezeWhile condition={!open}>{header}</FreezeWhile>}
      footer={footer && <FreezeWhile condition={!open}>{footer}</FreezeWhile>}
    >
      <FreezeWhile condition={!open}>{children}</FreezeWhile>
    </Sheet>
  );
  if (inPlace) return sheet;
  return (
    <OverlayLayer isOpen={open} label={accessibilityLabel} onRequestClose={dismiss}>
      {sheet}
    </OverlayLayer>
  );
}
