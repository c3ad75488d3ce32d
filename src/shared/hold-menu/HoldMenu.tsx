import {type ReactNode, type RefObject, useRef} from 'react';
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated from 'react-native-reanimated';

import {useTheme} from '@/ui';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';

import {type HoldMenuItem, MenuRow} from './MenuRow';
import {type Box, getRowHeight, type MenuLayout} from './placement';
import {ReactionRow} from './reactions/ReactionRow';
import {MOVE_MS} from './timing';
import {type MenuMotionOptions, useMenuMotion} from './useMenuMotion';
import {useMenuPlace} from './useMenuPlace';

interface HoldMenuProps extends MenuMotionOptions {
  /** The entry in its list. */
  place: RefObject<View | null>;
  items: readonly HoldMenuItem[];
  onReaction?: (emoji: string) => void;
  bottom?: boolean;
  disableMove?: boolean;
  closeOnTap?: boolean;
  onClose: () => void;
  /** What the entry shows. */
  children: ReactNode;
}

/** Lifts an entry out of its dimmed screen, and opens its menu beside it. */
export function HoldMenu({
  place,
  items,
  onReaction,
  bottom = false,
  disableMove = false,
  closeOnTap = false,
  onClose,
  children,
  ...motion
}: HoldMenuProps) {
  const {isOpen} = motion;
  const {fontScale} = useWindowDimensions();
  const {surfaceOverlay} = useTheme().color;
  const hasReactions = Boolean(onReaction);
  const {layer, layout, onMenuLayout} = useMenuPlace({
    place,
    items,
    hasReactions,
    isAbove: bottom,
    isFixed: disableMove,
  });
  const moving = useMenuMotion(layout?.shift, motion);

  // One press is one choice, also when the second comes before the menu has begun to close.
  const hasChosen = useRef(false);
  const choose = (action: () => void) => {
    if (hasChosen.current) return;
    hasChosen.current = true;
    action();
  };
  const pressItem = (item: HoldMenuItem) =>
    choose(() => {
      item.onPress?.();
      onClose();
    });
  const react = (emoji: string) =>
    choose(() => {
      onClose();
      setTimeout(() => onReaction?.(emoji), MOVE_MS);
    });

  return (
    <OverlayLayer isOpen={isOpen} onRequestClose={onClose}>
      <View {...layer} collapsable={false} pointerEvents={isOpen ? 'auto' : 'none'} style={StyleSheet.absoluteFill}>
        <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: surfaceOverlay.val}, moving.dim]}>
          <Pressable
            testID="hold-menu-backdrop"
            accessible={false}
            tabIndex={-1}
            style={styles.fill}
            onPress={onClose}
          />
        </Animated.View>
        <Animated.View style={[StyleSheet.absoluteFill, moving.stage]} pointerEvents="box-none">
          {layout && (
            <Animated.View style={[styles.placed, boxStyle(layout.item, layout.shift), moving.copy]}>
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
            <ReactionRow place={layout?.reactions} isOpen={isOpen && layout !== undefined} onReaction={react} />
          )}
          <Animated.View
            onLayout={onMenuLayout}
            style={[styles.placed, styles.menu, layout && menuPlace(layout), moving.menu]}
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

const boxStyle = ({x, y, width, height}: Box, shift: number) => ({left: x, top: y + shift, width, height});
const menuPlace = ({menu, origin}: MenuLayout) => ({...boxStyle(menu, 0), transformOrigin: origin});

/** The copy is there to be seen: a browser's keyboard passes it by, as screen readers do everywhere. */
const makeInert = (view: View | null) => (view as unknown as HTMLElement | null)?.setAttribute?.('inert', '');

const styles = StyleSheet.create({
  fill: {flex: 1},
  placed: {position: 'absolute'},
  menu: {borderRadius: 12, overflow: 'hidden', backgroundColor: 'white'},
});
