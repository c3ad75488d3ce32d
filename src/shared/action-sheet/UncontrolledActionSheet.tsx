/*
 * Wraps ActionSheet with its own open state, so that a parent can open and close it through a ref.
 */
import {type Ref, useImperativeHandle, useState} from 'react';

import {ActionSheet, type ActionSheetProps} from './ActionSheet';

export interface UncontrolledActionSheetHandle {
  expand: () => void;
  close: () => void;
}

interface UncontrolledActionSheetProps extends Omit<ActionSheetProps, 'show' | 'onClose'> {
  ref?: Ref<UncontrolledActionSheetHandle>;
  onExpand?: () => void;
  onClose?: () => void;
}

export function UncontrolledActionSheet({ref, onExpand, onClose, ...props}: UncontrolledActionSheetProps) {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => {
    setIsOpen(false);
    onClose?.();
  };
  // Without a dependency list, the handle is renewed after each render and calls the latest
  // `onExpand` and `onClose`.
  useImperativeHandle(ref, () => ({
    expand: () => {
      setIsOpen(true);
      onExpand?.();
    },
    close,
  }));
  return <ActionSheet {...props} show={isOpen} onClose={close} />;
}
