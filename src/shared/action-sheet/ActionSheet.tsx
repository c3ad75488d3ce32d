import {type ReactNode, useEffect} from 'react';
import {Keyboard, useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Stack} from '@/ui';
import {BottomSheet} from '@/ui/overlays/BottomSheet';

import {ActionSheetItem} from './ActionSheetItem';
import {ActionSheetItemCopy} from './ActionSheetItemCopy';

export interface ActionSheetProps {
  show: boolean;
  /** Called after the closing animation, however the sheet was closed. Set `show` to false here. */
  onClose: () => void;
  children?: ReactNode;
}

/**
 * A bottom sheet for rows with icons or custom content. It closes all other sheets. For a plain list of actions, use
 * the `ActionSheet` from `ui`.
 */
export function ActionSheet({show, onClose, children}: ActionSheetProps) {
  const window = useWindowDimensions();
  const {bottom} = useSafeAreaInsets();
  useEffect(() => {
    if (show) Keyboard.dismiss();
  }, [show]);
  return (
    <BottomSheet open={show} closesOthers onClose={onClose} spaceBelow={bottom}>
      <Stack minHeight={window.height * 0.3 - bottom} pointerEvents="box-none">
        {children}
      </Stack>
    </BottomSheet>
  );
}

ActionSheet.Item = ActionSheetItem;
ActionSheet.CopyItem = ActionSheetItemCopy;
