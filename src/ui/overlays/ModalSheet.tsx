import {useState} from 'react';

import {KeepWhile} from './KeepWhile';
import {OverlayLayer} from './OverlayLayer';
import {Sheet, type SheetProps} from './Sheet';
import {usePresence} from './usePresence';

interface ModalSheetProps extends Omit<SheetProps, 'position' | 'onPositionChange' | 'onPressOutside'> {
  open: boolean;
  /** Called when the user closes the sheet. Its owner sets `open` to false. */
  onDismiss: () => void;
  closesByPressOutside?: boolean;
}

/** A sheet over the whole app. `open` may change at any moment. */
export function ModalSheet({
  open,
  onDismiss,
  onClosed,
  closesByPressOutside = true,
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
  if (!isDrawn) return null;
  const dismiss = () => {
    if (open) onDismiss();
  };
  return (
    <OverlayLayer onRequestClose={dismiss}>
      <Sheet
        {...props}
        position={open ? snapPoint : -1}
        onPositionChange={position => (position < 0 ? dismiss() : setSnapPoint(position))}
        onPressOutside={closesByPressOutside ? dismiss : undefined}
        onClosed={leave}
        header={<KeepWhile condition={!open}>{header}</KeepWhile>}
        footer={footer && <KeepWhile condition={!open}>{footer}</KeepWhile>}
      >
        <KeepWhile condition={!open}>{children}</KeepWhile>
      </Sheet>
    </OverlayLayer>
  );
}
