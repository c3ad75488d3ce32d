/*
 * Draws the overlay for one held item: a dimmed backdrop, a copy of the item, optional reactions
 * and the menu rows. The menu is rendered before it has a position, because `onMenuLayout` passes
 * its layout to `useMenuLayout`. Once that returns a `layout`, the copy appears and the menu and
 * reactions are placed. A tap on the backdrop, a row or a reaction calls `onClose`, and the owner
 * answers by changing `isOpen`, which reaches the animation through its options.
 */
import {type ReactNode, type RefObject, useRef} from 'react';
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated from 'react-native-reanimated';

import {useTheme} from '@/ui';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';

import {type Box, getRowHeight, type MenuLayout} from './getMenuLayout';
import {type HoldMenuItem, MenuRow} from './MenuRow';
import {ReactionRow} from './reactions/ReactionRow';
import {MOVE_MS} from './timing';
import {type MenuAnimationOptions, useMenuAnimation} from './useMenuAnimation';
import {useMenuLayout} from './useMenuLayout';

/**
 * The inherited animation options aren't used one by one here, apart from `isOpen`; the rest go
 * straight to `useMenuAnimation`.
 */
interface HoldMenuProps extends MenuAnimationOptions {
  itemRef: RefObject<View | null>;
  items: readonly HoldMenuItem[];
  onReaction?: (emoji: string) => void;
  bottom?: boolean;
  disableMove?: boolean;
  closeOnTap?: boolean;
  onClose: () => void;
  /** The item's content, rendered again above the dimmed screen. */
  children: ReactNode;
}

/** Dims the screen and shows the item with its menu on top. */
export function HoldMenu({
  itemRef,
  items,
  onReaction,
  bottom = false,
  disableMove = false,
  closeOnTap = false,
  onClose,
  children,
  ...animationOptions
}: HoldMenuProps) {
  const {isOpen} = animationOptions;
  const {fontScale} = useWindowDimensions();
  const {surfaceOverlay} = useTheme().color;
  const hasReactions = Boolean(onReaction);
  const {layer, layout, onMenuLayout} = useMenuLayout({
    itemRef,
    items,
    hasReactions,
    isAbove: bottom,
    isFixed: disableMove,
  });
  // The shift is undefined until the layout is known.
  const animatedStyles = useMenuAnimation(layout?.shift, animationOptions);

  // Ignore a second tap, which can arrive before the menu starts to close.
  const hasChosen = useRef(false);
  // Shared by rows and reactions, so only one of them can be chosen. A ref is needed because it
  // changes at once, while state would still have its old value for a second tap before the next
  // render. It stays true as long as the menu is mounted.
  const runOnce = (action: () => void) => {
    if (hasChosen.current) return;
    hasChosen.current = true;
    action();
  };
  // The action runs before the menu closes, in contrast to a reaction.
  const pressItem = (item: HoldMenuItem) =>
    runOnce(() => {
      item.onPress?.();
      onClose();
    });
  // Closes first and reports the emoji after `MOVE_MS`, so a change that the reaction makes to the
  // item doesn't fall into that time. The timer isn't cleared on unmount, so the reaction is
  // reported even if the menu is gone by then.
  const react = (emoji: string) =>
    runOnce(() => {
      onClose();
      setTimeout(() => onReaction?.(emoji), MOVE_MS);
    });

  // Later siblings lie on top, so the order is backdrop, copy, reactions, menu. The stage covers
  // the whole backdrop and needs "box-none" to let taps beside its children through. The
  // `Pressable` over the copy catches taps meant for buttons in the content; without `closeOnTap`
  // it does nothing with them. Once `isOpen` is false, the layer takes no touches, so a closing
  // menu can't be pressed.
  return (
    <OverlayLayer isOpen={isOpen} onRequestClose={onClose}>
      <View {...layer} collapsable={false} pointerEvents={isOpen ? 'auto' : 'none'} style={StyleSheet.absoluteFill}>
        <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: surfaceOverlay.val}, animatedStyles.dim]}>
          <Pressable
            testID="hold-menu-backdrop"
            accessible={false}
            tabIndex={-1}
            style={styles.fill}
            onPress={onClose}
          />
        </Animated.View>
        <Animated.View style={[StyleSheet.absoluteFill, animatedStyles.stage]} pointerEvents="box-none">
          {layout && (
            <Animated.View style={[styles.placed, getBoxStyle(layout.item, layout.shift), animatedStyles.copy]}>
              <View ref={makeInert} importantForAccessibility="no-hide-descendants" style={styles.fill}>
                {children}
              </View>
              <Pressable
                accessible={false}
                tabIndex={-1}
                style={StyleSheet.absoluteFill}
                onPress={closeOnTap ? onClose : undefined}
              />
            </Animated.View>
          )}
          {onReaction && (
            <ReactionRow position={layout?.reactions} isOpen={isOpen && layout !== undefined} onReaction={react} />
          )}
          <Animated.View
            onLayout={onMenuLayout}
            style={[styles.placed, styles.menu, layout && getMenuStyle(layout), animatedStyles.menu]}
          >
            {items.map((item, index) => (
              <MenuRow
                key={item.key ?? index}
                item={item}
                isLast={index === items.length - 1}
                height={getRowHeight(fontScale)}
                onPress={pressItem}
              />
            ))}
          </Animated.View>
        </Animated.View>
      </View>
    </OverlayLayer>
  );
}

/**
 * The shift moves the box vertically: an item at y 500 with a shift of -80 gets a top of 420.
 */
const getBoxStyle = ({x, y, width, height}: Box, shift: number) => ({left: x, top: y + shift, width, height});
/**
 * The shift is 0 here because only the copy is moved by it; the menu's box is used as it is.
 * Transforms on the menu start from `origin`.
 */
const getMenuStyle = ({menu, origin}: MenuLayout) => ({...getBoxStyle(menu, 0), transformOrigin: origin});

/** The copy is only visual, so exclude it from keyboard navigation in browsers. */
const makeInert = (view: View | null) => (view as unknown as HTMLElement | null)?.setAttribute?.('inert', '');

/**
 * `placed` has no coordinates of its own; they come from `getBoxStyle`. The hidden overflow clips
 * the rows to the menu's rounded corners.
 */
const styles = StyleSheet.create({
  fill: {flex: 1},
  placed: {position: 'absolute'},
  menu: {borderRadius: 12, overflow: 'hidden', backgroundColor: 'white'},
});
