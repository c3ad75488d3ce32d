import {useNavigation} from '@react-navigation/native';
import {createContext, type ReactNode, useContext, useMemo, useState} from 'react';
import {type LayoutChangeEvent, StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {
  interpolate,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';

import {AnimatedTopBar, rem} from '@/shared/screen';
import {Image, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

import {recipePlaceholder} from '../../pictures/recipePlaceholder';

const OPEN_HEIGHT = rem(240);
/** How far the page's card lies over the picture. */
const OVERLAP = rem(20);
const SHUT_HEIGHT_BELOW_STATUS_BAR = 65;
const DARKEST = 0.6;
/** So much of a title may still show when it counts as gone. */
const REMAINDER = 30;

interface Page {
  /** How far the page is scrolled. */
  offset: SharedValue<number>;
  /** Of the picture that the page scrolls away. */
  travel: number;
}

const PageContext = createContext<Page | null>(null);
const RightContext = createContext<ReactNode>(null);

interface MealDetailsHeaderImageScrollViewProps {
  /** The top bar shows it once the page's own title has gone. */
  mealName: string;
  imageSource?: string | null;
  /** Lies over the picture, and places itself. */
  headerChildren?: ReactNode;
  /** Whether the page's own title is in view: see `TriggeringView`. */
  headerTextVisible?: boolean;
  /** At the end of the top bar. */
  rightComponent?: ReactNode;
  /** A `MealDetailsHeaderImageScrollView.Container` with the page in it. */
  children?: ReactNode;
}

/** A page about a meal. Its picture shrinks and darkens under a fixed top bar as the page scrolls. */
export function MealDetailsHeaderImageScrollView({
  mealName,
  imageSource,
  headerChildren,
  headerTextVisible = false,
  rightComponent,
  children,
}: MealDetailsHeaderImageScrollViewProps) {
  const navigation = useNavigation();
  const {width} = useWindowDimensions();
  const shutHeight = useSafeAreaInsets().top + SHUT_HEIGHT_BELOW_STATUS_BAR;
  const travel = Math.max(1, OPEN_HEIGHT - OVERLAP - shutHeight);

  const offset = useSharedValue(0);
  const handleScroll = useAnimatedScrollHandler(event => offset.set(event.contentOffset.y));
  const page = useMemo(() => ({offset, travel}), [offset, travel]);

  // The picture stays where it is: the page slides over it, and ends below the top bar. So a scrolled frame lays nothing out.
  const pictureStyle = useAnimatedStyle(() => {
    // Where a page can be pulled down, the picture grows with it.
    const pulled = Math.max(0, -offset.get());
    const moved = interpolate(offset.get(), [0, travel], [0, -travel / 2], 'clamp');
    return {transform: [{translateY: moved + pulled / 2}, {scale: 1 + pulled / OPEN_HEIGHT}]};
  });
  const shadeStyle = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get(), [0, travel], [0, DARKEST], 'clamp'),
  }));

  return (
    <View style={styles.screen}>
      <Animated.View style={[styles.picture, {width}, pictureStyle]}>
        <Image source={imageSource || recipePlaceholder} contentFit="cover" style={StyleSheet.absoluteFill} />
        {headerChildren && <View style={styles.headerChildren}>{headerChildren}</View>}
        <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.shade, shadeStyle]} />
      </Animated.View>
      <Animated.ScrollView
        style={{marginTop: shutHeight}}
        contentContainerStyle={[styles.content, {paddingTop: travel}]}
        showsVerticalScrollIndicator={false}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={handleScroll}
      >
        <PageContext value={page}>{children}</PageContext>
      </Animated.ScrollView>
      <RightContext value={rightComponent}>
        <AnimatedTopBar
          withHeaderImage
          title={mealName}
          titleVisible={headerTextVisible}
          goBack={() => navigation.goBack()}
          RightComponent={RightSide}
        />
      </RightContext>
    </View>
  );
}

/** One component for good: the bar would build another one's buttons anew each time that they change. */
const RightSide = () => (
  <XStack gap="$16" ml="$8" mr="$12">
    {useContext(RightContext)}
  </XStack>
);

/** The page's card. */
const Container = (props: StackProps) => (
  <YStack f={1} gap="$16" padding="$16" pb="$32" bg="$white" borderTopRightRadius={20} {...props} />
);

interface TriggeringViewProps {
  /** Told false when the content has scrolled away under the top bar, and true when it is back. */
  onDisplayChange: (isDisplayed: boolean) => void;
  children: ReactNode;
}

/** Goes around the page's own title, directly in the `Container`. */
function TriggeringView({onDisplayChange, children}: TriggeringViewProps) {
  const page = useContext(PageContext);
  const [bottom, setBottom] = useState(Infinity);
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => setBottom(layout.y + layout.height);
  useAnimatedReaction(
    () => !page || page.offset.get() < page.travel + bottom - REMAINDER,
    (isDisplayed, wasDisplayed) => {
      if (wasDisplayed !== null && isDisplayed !== wasDisplayed) scheduleOnRN(onDisplayChange, isDisplayed);
    },
    [page, bottom, onDisplayChange],
  );
  return <View onLayout={measure}>{children}</View>;
}

MealDetailsHeaderImageScrollView.Container = Container;
MealDetailsHeaderImageScrollView.TriggeringView = TriggeringView;

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: 'white'},
  picture: {position: 'absolute', top: 0, height: OPEN_HEIGHT},
  headerChildren: {position: 'absolute', left: 0, right: 0, top: 0, bottom: OVERLAP},
  shade: {backgroundColor: 'black'},
  content: {flexGrow: 1},
});
