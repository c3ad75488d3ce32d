import {type ReactNode, type RefObject, useEffect, useRef, useState} from 'react';
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';

import {useTheme} from '@/ui';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';

import {type HoldMenuItem, MenuRow} from './MenuRow';
import {type Box, getMenuHeight, getRowHeight, layOutMenu, type MenuLayout} from './placement';
import {ReactionRow} from './reactions/ReactionRow';
import {MENU_SPRING, MOVE_MS, RELEASE, SHIFT_SPRING} from './timing';

interface HoldMenuProps {
  /** The entry in its list. */
  place: RefObject<View | null>;
  items: readonly HoldMenuItem[];
  onReaction?: (emoji: string) => void;
  bottom?: boolean;
  disableMove?: boolean;
  closeOnTap?: boolean;
  isOpen: boolean;
  /** Set while the copy here stands in for the entry. */
  isLifted: SharedValue<boolean>;
  /** Of the entry, which is still pressed when its menu opens. */
  scale: SharedValue<number>;
  onClose: () => void;
  onClosed: () => void;
  /** What the entry shows. */
  children: ReactNode;
}

/** As it is seen: a conversation's list stands on its head, which a browser's `measure` overlooks. */
const measure = (view: View) =>
  new Promise<Box>(resolve => view.measureInWindow((x, y, width, height) => resolve({x, y, width, height})));

const timed = {duration: MOVE_MS};

/** Lifts an entry out of its dimmed screen, and opens its menu beside it. */
export function HoldMenu({
  place,
  items,
  onReaction,
  bottom = false,
  disableMove = false,
  closeOnTap = false,
  isOpen,
  isLifted,
  scale,
  onClose,
  onClosed,
  children,
}: HoldMenuProps) {
  const {fontScale} = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const {surfaceOverlay} = useTheme().color;
  const layer = useRef<View>(null);
  const [boxes, setBoxes] = useState<{item: Box; screen: Box}>();

  const menuHeight = getMenuHeight(items.length, items.filter(item => item.withSeparator).length, fontScale);
  const layout = boxes && {
    item: boxes.item,
    ...layOutMenu({
      item: boxes.item,
      screen: {...boxes.screen, top: insets.top, bottom: insets.bottom},
      menuHeight,
      hasReactions: Boolean(onReaction),
      isAbove: bottom,
      isFixed: disableMove,
    }),
  };

  // Also when the window changes: the entry has moved too.
  const findPlaces = async () => {
    if (!place.current || !layer.current) return;
    const [item, screen] = await Promise.all([measure(place.current), measure(layer.current)]);
    setBoxes({item: {...item, x: item.x - screen.x, y: item.y - screen.y}, screen});
  };

  const isPlaced = layout !== undefined;
  const shift = layout?.shift ?? 0;
  /** From where everything comes to rest, to where the entry stands in its list. */
  const offset = useSharedValue(0);
  const shown = useSharedValue(0);
  const grown = useSharedValue(0);
  useEffect(() => {
    if (!isOpen) {
      offset.set(withTiming(-shift, timed));
      grown.set(withTiming(0, timed));
      shown.set(
        withTiming(0, timed, isFinished => {
          if (!isFinished) return;
          isLifted.set(false);
          scheduleOnRN(onClosed);
        }),
      );
      return;
    }
    if (!isPlaced) return;
    isLifted.set(true);
    offset.set(-shift);
    offset.set(withSpring(0, SHIFT_SPRING));
    scale.set(withTiming(1, RELEASE));
    grown.set(withSpring(1, MENU_SPRING));
    shown.set(withTiming(1, timed));
    // oxlint-disable-next-line react/exhaustive-deps -- a new place moves nothing: everything is there already
  }, [isOpen, isPlaced]);
  useEffect(() => () => isLifted.set(false), [isLifted]);

  const dimStyle = useAnimatedStyle(() => ({opacity: shown.get()}));
  const stageStyle = useAnimatedStyle(() => ({
    opacity: isLifted.get() ? 1 : 0,
    transform: [{translateY: offset.get()}],
  }));
  const copyStyle = useAnimatedStyle(() => ({transform: [{scale: scale.get()}]}));
  const menuStyle = useAnimatedStyle(() => ({opacity: shown.get(), transform: [{scale: grown.get()}]}));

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
      <View
        ref={layer}
        collapsable={false}
        onLayout={() => void findPlaces()}
        pointerEvents={isOpen ? 'auto' : 'none'}
        style={StyleSheet.absoluteFill}
      >
        <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: surfaceOverlay.val}, dimStyle]}>
          <Pressable
            testID="hold-menu-backdrop"
            accessible={false}
            tabIndex={-1}
            style={styles.fill}
            onPress={onClose}
          />
        </Animated.View>
        <Animated.View style={[StyleSheet.absoluteFill, stageStyle]} pointerEvents="box-none">
          {layout && (
            <Animated.View style={[styles.placed, boxStyle(layout.item, shift), copyStyle]}>
              <View ref={makeInert} style={styles.fill}>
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
          {onReaction && <ReactionRow place={layout?.reactions} isOpen={isOpen && isPlaced} onReaction={react} />}
          <Animated.View style={[styles.placed, styles.menu, layout && menuPlace(layout), menuStyle]}>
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

/** The copy is there to be seen: a browser's keyboard and screen readers pass it by. */
const makeInert = (view: View | null) => (view as unknown as HTMLElement | null)?.setAttribute?.('inert', '');

const styles = StyleSheet.create({
  fill: {flex: 1},
  placed: {position: 'absolute'},
  menu: {borderRadius: 12, overflow: 'hidden', backgroundColor: 'white'},
});
