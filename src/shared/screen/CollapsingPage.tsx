import {createContext, type ReactNode, useContext, useMemo, useState} from 'react';
import {type LayoutChangeEvent, StyleSheet, View} from 'react-native';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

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
  /** A picture or a colour. Fills the top of the screen. */
  header: ReactNode;
  openHeight: number;
  /** What is left of the header under the top bar. */
  shutHeight: number;
  /** How dark a shut header gets, from 0 to 1. */
  darkest?: number;
  /** Stays in place: an `AnimatedTopBar`. */
  topBar: ReactNode;
  children?: ReactNode;
}

/** A screen whose header shrinks and darkens under a fixed top bar as the content scrolls. */
export function CollapsingPage({header, openHeight, shutHeight, darkest = 0.6, topBar, children}: CollapsingPageProps) {
  const travel = Math.max(1, openHeight - shutHeight);
  const offset = useSharedValue(0);
  const handleScroll = useAnimatedScrollHandler(event => offset.set(event.contentOffset.y));
  const page = useMemo(() => ({offset, travel}), [offset, travel]);

  // The header is as tall as ever: the content slides over it, and ends below the top bar. So a scrolled frame lays nothing out.
  const headerStyle = useAnimatedStyle(() => ({
    transform: [{translateY: interpolate(offset.get(), [0, travel], [0, -travel / 2], 'clamp')}],
  }));
  const shadeStyle = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get(), [0, travel], [0, darkest], 'clamp'),
  }));

  return (
    <View style={styles.screen}>
      <Animated.View style={[styles.header, {height: openHeight}, headerStyle]}>
        {header}
        <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.shade, shadeStyle]} />
      </Animated.View>
      <Animated.ScrollView
        style={{marginTop: shutHeight}}
        contentContainerStyle={[styles.content, {paddingTop: travel}]}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={handleScroll}
      >
        <PageContext value={page}>
          <View style={styles.sheet}>{children}</View>
        </PageContext>
      </Animated.ScrollView>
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
