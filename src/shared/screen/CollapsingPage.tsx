import {createContext, type ReactNode, type Ref, useContext, useMemo, useState} from 'react';
import {type LayoutChangeEvent, Pressable, type ScrollView, StyleSheet, View} from 'react-native';
import type {KeyboardAwareScrollViewRef} from 'react-native-keyboard-controller';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {KeyboardAwareScrollView} from '@/ui/inputs/KeyboardAwareScrollView';

/** A title counts as hidden when less than this is visible. */
const VISIBLE_REMAINDER = 30;

interface Page {
  /** Scroll position. */
  offset: SharedValue<number>;
  /** Scroll distance that collapses the header completely. */
  collapseDistance: number;
}

const PageContext = createContext<Page | null>(null);

interface CollapsingPageProps {
  ref?: Ref<ScrollView>;
  /** An image or a colour that fills the top of the screen. */
  header: ReactNode;
  expandedHeight: number;
  /** Height of the collapsed header below the top bar. */
  collapsedHeight: number;
  /** How dark the collapsed header is, from 0 to 1. */
  maxShade?: number;
  /** Makes the whole header a button. */
  headerButton?: {label: string; onPress: () => void};
  /** Doesn't scroll: an `AnimatedTopBar`, or buttons over the page. */
  topBar: ReactNode;
  /** Receives the scroll position. */
  scrollOffset?: SharedValue<number>;
  children?: ReactNode;
}

/** A screen whose header shrinks and darkens under a fixed top bar as the content scrolls. */
export function CollapsingPage({
  ref,
  header,
  expandedHeight,
  collapsedHeight,
  maxShade = 0.6,
  headerButton,
  topBar,
  scrollOffset,
  children,
}: CollapsingPageProps) {
  const collapseDistance = Math.max(1, expandedHeight - collapsedHeight);
  const ownOffset = useSharedValue(0);
  const offset = scrollOffset ?? ownOffset;
  const handleScroll = useAnimatedScrollHandler(event => offset.set(event.contentOffset.y));
  const page = useMemo(() => ({offset, collapseDistance}), [offset, collapseDistance]);

  // The header keeps its height and the content slides over it, so scrolling needs no layout.
  const headerStyle = useAnimatedStyle(() => {
    // On iOS the page can be pulled down: enlarge the header to fill the gap.
    const pulled = Math.max(0, -offset.get());
    const moved = interpolate(offset.get(), [0, collapseDistance], [0, -collapseDistance / 2], 'clamp');
    return {transform: [{translateY: moved + pulled / 2}, {scale: 1 + pulled / expandedHeight}]};
  });
  const shadeStyle = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get(), [0, collapseDistance], [0, maxShade], 'clamp'),
  }));

  return (
    <View style={styles.screen}>
      <Animated.View
        pointerEvents={headerButton && 'none'}
        style={[styles.header, {height: expandedHeight}, headerStyle]}
      >
        {header}
        <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.shade, shadeStyle]} />
      </Animated.View>
      <KeyboardAwareScrollView
        // Its ref is a ScrollView with an additional method.
        ref={ref as Ref<KeyboardAwareScrollViewRef>}
        style={{marginTop: collapsedHeight}}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        keyboardDismissMode="on-drag"
        scrollEventThrottle={16}
        onScroll={handleScroll}
      >
        {/* The scroll view covers the header, so it has to handle the header's taps. */}
        <Pressable
          accessible={Boolean(headerButton)}
          accessibilityRole={headerButton && 'button'}
          aria-label={headerButton?.label}
          disabled={!headerButton}
          style={{height: collapseDistance}}
          onPress={headerButton?.onPress}
        />
        <PageContext value={page}>
          <View style={styles.sheet}>{children}</View>
        </PageContext>
      </KeyboardAwareScrollView>
      {headerButton && (
        <Pressable
          accessible={false}
          tabIndex={-1}
          style={[styles.header, {height: collapsedHeight}]}
          onPress={headerButton.onPress}
        />
      )}
      {topBar}
    </View>
  );
}

interface TitleProps {
  /** Called when the title scrolls under the top bar or back into view. */
  onVisibleChange: (isVisible: boolean) => void;
  children: ReactNode;
}

/** Wraps the page's own title. Must be a direct child of the page, because it measures its position there. */
function Title({onVisibleChange, children}: TitleProps) {
  const page = useContext(PageContext);
  const [bottom, setBottom] = useState(Infinity);
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => setBottom(layout.y + layout.height);
  useAnimatedReaction(
    () => !page || page.offset.get() < page.collapseDistance + bottom - VISIBLE_REMAINDER,
    (isVisible, wasVisible) => {
      if (wasVisible !== null && isVisible !== wasVisible) scheduleOnRN(onVisibleChange, isVisible);
    },
    [page, bottom, onVisibleChange],
  );
  return <View onLayout={measure}>{children}</View>;
}

CollapsingPage.Title = Title;

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: 'white'},
  header: {position: 'absolute', top: 0, left: 0, right: 0},
  shade: {backgroundColor: 'black'},
  content: {flexGrow: 1},
  sheet: {flexGrow: 1, backgroundColor: 'white'},
});
