import {type ReactNode, useEffect} from 'react';
import {Keyboard, useWindowDimensions} from 'react-native';

import {Stack} from '@/ui';
import {BottomSheet} from '@/ui/overlays/BottomSheet';

import {ActionSheetItem} from './ActionSheetItem';
import {ActionSheetItemCopy} from './ActionSheetItemCopy';

/** What a bottom sheet leaves free below its content. */
const ROOM_BELOW = 100;

export interface ActionSheetProps {
  show: boolean;
  /** Called when the sheet has left the screen, however it was closed. Set `show` to false there. */
  onClose: () => void;
  children?: ReactNode;
}

/** A menu that rises from the bottom of the screen, as tall as its rows, and closes every other sheet. */
export function ActionSheet({show, onClose, children}: ActionSheetProps) {
  const window = useWindowDimensions();
  useEffect(() => {
    if (show) Keyboard.dismiss();
  }, [show]);
  return (
    <BottomSheet open={show} alone onClose={onClose}>
      <Stack minHeight={window.height * 0.3 - ROOM_BELOW} pointerEvents="box-none">
        {children}
      </Stack>
    </BottomSheet>
  );
}

ActionSheet.Item = ActionSheetItem;
ActionSheet.CopyItem = ActionSheetItemCopy;
