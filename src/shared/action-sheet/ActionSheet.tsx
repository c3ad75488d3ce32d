import {type ReactNode, useEffect} from 'react';
import {Keyboard, useWindowDimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {Stack} from '@/ui';
import {BottomSheet} from '@/ui/overlays/BottomSheet';

import {ActionSheetItem} from './ActionSheetItem';
import {ActionSheetItemCopy} from './ActionSheetItemCopy';

export interface ActionSheetProps {
  show: boolean;
  /** Called when the sheet has left the screen, however it was closed. Set `show` to false there. */
  onClose: () => void;
  children?: ReactNode;
}

/**
 * A menu that rises from the bottom of the screen, as tall as its rows, and closes every other sheet. For rows with icons, or
 * anything else: a few words to choose from are an `ActionSheet` of the kit (`ui`).
 */
export function ActionSheet({show, onClose, children}: ActionSheetProps) {
  const window = useWindowDimensions();
  const {bottom} = useSafeAreaInsets();
  useEffect(() => {
    if (show) Keyboard.dismiss();
  }, [show]);
  return (
    <BottomSheet open={show} alone onClose={onClose} spaceBelow={bottom}>
      <Stack minHeight={window.height * 0.3 - bottom} pointerEvents="box-none">
        {children}
      </Stack>
    </BottomSheet>
  );
}

ActionSheet.Item = ActionSheetItem;
ActionSheet.CopyItem = ActionSheetItemCopy;
