/*
 * Draws one entry of a hold menu: a pressable row with a label and an optional icon, or a centred
 * heading that shows no icon. A press hands the whole item to the parent's `onPress`; the row
 * never calls the item's own `onPress`, so running the action is up to the parent. The sizes of
 * row, border and separator have to agree with `getMenuHeight`.
 */
import type {ReactNode} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import {Text, useTheme} from '@/ui';
import {MaterialCommunityIcons} from '@/ui/legacy';
import type {GlyphName} from '@/ui/legacy/glyphs';

export interface HoldMenuItem {
  text: string;
  /** An icon name or a render function. */
  icon?: GlyphName | (() => ReactNode);
  /** Called before the menu closes. */
  onPress?: () => void;
  /** A heading that can't be pressed. */
  isTitle?: boolean;
  isDestructive?: boolean;
  /**
   * Adds a bar below the row, outside the pressable area and in addition to the row's border.
   */
  withSeparator?: boolean;
  /** Defaults to the index. */
  key?: string;
}

interface MenuRowProps {
  item: HoldMenuItem;
  /**
   * The last row has no border, hence the `rows - 1` borders in `getMenuHeight`.
   */
  isLast: boolean;
  height: number;
  onPress: (item: HoldMenuItem) => void;
}

export function MenuRow({item, isLast, height, onPress}: MenuRowProps) {
  const {text, icon, isTitle = false, isDestructive = false, withSeparator = false} = item;
  const {textError, textPrimary} = useTheme().color;
  const color = isDestructive ? textError.val : textPrimary.val;
  return (
    <>
      <Pressable
        accessibilityRole={isTitle ? 'header' : 'button'}
        disabled={isTitle}
        onPress={() => onPress(item)}
        style={({pressed}) => [styles.row, {height}, !isLast && styles.border, pressed && styles.pressed]}
      >
        <Text
          variant={isTitle ? 'body2' : 'button1'}
          numberOfLines={1}
          flexGrow={1}
          flexShrink={1}
          textAlign={isTitle ? 'center' : 'left'}
          color={color}
        >
          {text}
        </Text>
        {!isTitle &&
          (typeof icon === 'string' ? <MaterialCommunityIcons name={icon} size={18} color={color} /> : icon?.())}
      </Pressable>
      {withSeparator && <View style={styles.separator} />}
    </>
  );
}

// oxlint-disable-next-line vexia/no-raw-colors -- the menu is always white
const LINE = 'rgba(0, 0, 0, 0.1)';

/**
 * With `content-box`, the border adds to `height` instead of taking from it, which is how
 * `getMenuHeight` counts: three rows of 40 and two borders make 122. A new border or separator
 * size here needs the same change to `BORDER` or `SEPARATOR` there.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, boxSizing: 'content-box'},
  border: {borderBottomWidth: 1, borderBottomColor: LINE},
  pressed: {opacity: 0.4},
  separator: {height: 8, backgroundColor: LINE},
});
