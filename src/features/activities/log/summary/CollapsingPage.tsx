import type {ReactNode, Ref} from 'react';
import {Dimensions, Pressable, type ScrollView as NativeScrollView, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ScrollView} from '@/ui';
import type {ScrollViewProps} from '@/ui/layout/ScrollView';

const SHUT_HEIGHT = 100;
/** As the window was at the start: a keyboard may make it smaller. */
const OPEN_HEIGHT = Dimensions.get('window').height / 3 + 15;

interface CollapsingPageProps extends Pick<ScrollViewProps, 'onScroll'> {
  ref?: Ref<NativeScrollView>;
  /** A picture or a map. */
  header: ReactNode;
  onHeaderPress?: () => void;
  /** Floating buttons, which stay in place. Over the whole page: what isn't a button mustn't take presses. */
  foreground: ReactNode;
  children: ReactNode;
}

/** An activity's page: its content slides over the header, until only the header's top is left. */
export function CollapsingPage({ref, header, onHeaderPress, foreground, onScroll, children}: CollapsingPageProps) {
  const shutHeight = SHUT_HEIGHT + useSafeAreaInsets().top;
  return (
    <View style={styles.page}>
      <View pointerEvents="none" style={styles.header}>
        {header}
      </View>
      <ScrollView
        ref={ref}
        f={1}
        mt={shutHeight}
        contentContainerStyle={{flexGrow: 1}}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
      >
        {/* The scroll view lies over the header, and takes its presses there. */}
        <Pressable
          accessible={Boolean(onHeaderPress)}
          accessibilityRole={onHeaderPress && 'imagebutton'}
          disabled={!onHeaderPress}
          aria-label={onHeaderPress && 'map'}
          style={{height: OPEN_HEIGHT - shutHeight}}
          onPress={onHeaderPress}
        />
        <View style={styles.sheet}>{children}</View>
      </ScrollView>
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={!onHeaderPress}
        style={[styles.shutHeader, {height: shutHeight}]}
        onPress={onHeaderPress}
      />
      {foreground}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: 'white'},
  header: {position: 'absolute', top: 0, left: 0, right: 0, height: OPEN_HEIGHT},
  shutHeader: {position: 'absolute', top: 0, left: 0, right: 0},
  sheet: {flexGrow: 1, backgroundColor: 'white'},
});
