/*
 * Shows a button that opens an action sheet, and holds back the chosen item's action until the
 * sheet calls `onClose`. Pressing an item only stores its `onPress` in a ref and hides the sheet;
 * `handleClosed` then runs what is stored.
 */
import {type ComponentType, useRef, useState} from 'react';
import type {ViewStyle} from 'react-native';

import {ActionSheet} from '@/shared/action-sheet';
import {Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

export interface MenuItem {
  /**
   * Also the React key of the item, so titles must differ within one menu.
   */
  title: string;
  onPress: () => void;
}

interface SideMenuProps {
  menuItems: readonly MenuItem[];
  IconButton: ComponentType;
  style?: ViewStyle;
}

export function SideMenu({menuItems, IconButton, style}: SideMenuProps) {
  const [show, setShow] = useState(false);
  const selectedAction = useRef<() => void>(undefined);
  const handleClosed = () => {
    setShow(false);
    // Wait until the menu has closed: an item may open a dialog.
    selectedAction.current?.();
    // Otherwise, closing the menu later without a choice would repeat the previous action.
    selectedAction.current = undefined;
  };
  return (
    <>
      <Stack
        {...getAccessibilityProps('button', 'more menu')}
        hitSlop={12}
        onPress={() => setShow(true)}
        pressStyle={{opacity: 0.5}}
        style={style}
      >
        <IconButton />
      </Stack>
      <ActionSheet show={show} onClose={handleClosed}>
        {menuItems.map(({title, onPress}) => (
          <ActionSheet.Item
            key={title}
            label={title}
            onPress={() => {
              selectedAction.current = onPress;
              setShow(false);
            }}
          />
        ))}
      </ActionSheet>
    </>
  );
}
