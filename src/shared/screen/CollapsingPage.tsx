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

/** So much of a title may still show when it counts as gone. */
const REMAINDER = 30;

interface Page {
  /** How far the page is scrolled. */
  offset: SharedValue<number>;
  /** How much of that shuts the header. */
  travel: number;
}

const PageContext = createContext<Page | null>(null);

interface CollapsingPageProps {
  ref?: Ref<ScrollView>;
  /** A picture or a colour. Fills the top of the screen. */
  header: ReactNode;
  openHeight: number;
  /** What is left of the header under the top bar. */
  shutHeight: number;
  /** How dark a shut header gets, from 0 to 1. */
  darkest?: number;
  /** Makes the header one large button. */
  headerButton?: {label: string; onPress: () => void};
  /** Stays in place: an `AnimatedTopBar`, or buttons that float over the page. */
  topBar: ReactNode;
  /** Told how far the page is scrolled. */
  scrollOffset?: SharedValue<number>;
  children?: ReactNode;
}

/** A screen whose header shrinks and darkens under a fixed top bar as the content scrolls. */
export function CollapsingPage({
  ref,
  header,
  openHeight,
  shutHeight,
  darkest = 0.6,
  headerButton,
  topBar,
  scrollOffset,
  children,
}: CollapsingPageProps) {
  const travel = Math.max(1, openHeight - shutHeight);
  const ownOffset = useSharedValue(0);
  const offset = scrollOffset ?? ownOffset;
  const handleScroll = useAnimatedScrollHandler(event => offset.set(event.contentOffset.y));
  const page = useMemo(() => ({offset, travel}), [offset, travel]);

  // The header is as tall as ever: the content slides over it, and ends below the top bar. So a scrolled frame lays nothing out.
  const headerStyle = useAnimatedStyle(() => {
    // Where a page can be pulled down, the header grows with it.
    const pulled = Math.max(0, -offset.get());
    const moved = interpolate(offset.get(), [0, travel], [0, -travel / 2], 'clamp');
    return {transform: [{translateY: moved + pulled / 2}, {scale: 1 + pulled / openHeight}]};
  });
  const shadeStyle = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get(), [0, travel], [0, darkest], 'clamp'),
  }));

  return (
    <View style={styles.screen}>
      <Animated.View pointerEvents={headerButton && 'none'} style={[styles.header, {height: openHeight}, headerStyle]}>
        {header}
        <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.shade, shadeStyle]} />
      </Animated.View>
      <KeyboardAwareScrollView
        // It gives a scroll view with one more method.
        ref={ref as Ref<KeyboardAwareScrollViewRef>}
        style={{marginTop: shutHeight}}
        contentContainerStyle={styles.content}
        showsVerticalScrollIndicator={false}
        keyboardDismissMode="on-drag"
        scrollEventThrottle={16}
        onScroll={handleScroll}
      >
        {/* The scroll view lies over the header, and takes its presses there. */}
        <Pressable
          accessible={Boolean(headerButton)}
          accessibilityRole={headerButton && 'button'}
          aria-label={headerButton?.label}
          disabled={!headerButton}
          style={{height: travel}}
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
          style={[styles.header, {height: shutHeight}]}
          onPress={headerButton.onPress}
        />
      )}
      {topBar}
    </View>
  );
}

interface TitleProps {
  /** Told false when the title has scrolled away under the top bar, and true when it is back. */
  onVisibleChange: (isVisible: boolean) => void;
  children: ReactNode;
}

/** Goes around the page's own title, directly in the page. */
function Title({onVisibleChange, children}: TitleProps) {
  const page = useContext(PageContext);
  const [bottom, setBottom] = useState(Infinity);
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => setBottom(layout.y + layout.height);
  useAnimatedReaction(
    () => !page || page.offset.get() < page.travel + bottom - REMAINDER,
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
