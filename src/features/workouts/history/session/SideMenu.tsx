import {type ComponentType, useRef, useState} from 'react';
import type {ViewStyle} from 'react-native';

import {ActionSheet} from '@/shared/action-sheet';
import {Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

export interface MenuItem {
  title: string;
  onPress: () => void;
}

interface SideMenuProps {
  menuItems: readonly MenuItem[];
  /** Draws the button. */
  IconButton: ComponentType;
  style?: ViewStyle;
}

/** A button with a menu that rises from below. */
export function SideMenu({menuItems, IconButton, style}: SideMenuProps) {
  const [show, setShow] = useState(false);
  const chosen = useRef<() => void>(undefined);
  const handleClosed = () => {
    setShow(false);
    // Only now: what an item opens, a question too, stands on its own.
    chosen.current?.();
    chosen.current = undefined;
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
              chosen.current = onPress;
              setShow(false);
            }}
          />
        ))}
      </ActionSheet>
    </>
  );
}
