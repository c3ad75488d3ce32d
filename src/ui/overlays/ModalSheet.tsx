import {useLayoutEffect, useState} from 'react';

import {ignoreDoublePress} from './doublePress';
import {FreezeWhile} from './FreezeWhile';
import {OverlayLayer} from './OverlayLayer';
import {Sheet, type SheetProps} from './Sheet';
import {useBackButton} from './useBackButton';
import {usePresence} from './usePresence';

interface ModalSheetProps extends Omit<SheetProps, 'position' | 'onPositionChange' | 'onPressOutside'> {
  open: boolean;
  /** Called when the user closes the sheet. Its owner sets `open` to false. */
  onDismiss: () => void;
  closesByPressOutside?: boolean;
  /** Stands in its parent, over the siblings before it, in place of the whole app. What it doesn't cover stays alive. */
  inPlace?: boolean;
  /** What a screen reader calls a sheet without a title. */
  accessibilityLabel?: string;
}

/** A sheet, as a rule over the whole app. `open` may change at any moment. */
export function ModalSheet({
  open,
  onDismiss,
  onClosed,
  closesByPressOutside = true,
  inPlace = false,
  accessibilityLabel,
  header,
  footer,
  children,
  ...props
}: ModalSheetProps) {
  const [snapPoint, setSnapPoint] = useState(0);
  const {isDrawn, leave} = usePresence(open, () => {
    setSnapPoint(0);
    onClosed?.();
  });
  const dismiss = () => {
    if (open) onDismiss();
  };
  const isOpenInPlace = inPlace && open;
  useBackButton(isOpenInPlace, dismiss);
  useLayoutEffect(() => (isOpenInPlace ? ignoreDoublePress : undefined), [isOpenInPlace]);
  if (!isDrawn) return null;
  const sheet = (
    <Sheet
      {...props}
      position={open ? snapPoint : -1}
      onPositionChange={position => (position < 0 ? dismiss() : setSnapPoint(position))}
      onPressOutside={closesByPressOutside ? dismiss : undefined}
      onClosed={leave}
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
