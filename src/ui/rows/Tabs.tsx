import {type ReactNode, useEffect, useRef} from 'react';
import {Keyboard, type LayoutChangeEvent, type ScrollView as NativeScrollView, useWindowDimensions} from 'react-native';
import {TabView} from 'react-native-tab-view';

import {useMobileTranslation} from '@/i18n';
import {IS_WEB} from '@/platform/target';

import {activateOnSpace, useArrowKeys} from '../controls/keyboard';
import {Badge} from '../display/Badge';
import {ScrollView} from '../layout/ScrollView';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';

export interface TabRoute {
  key: string;
  title: string;
  component: ReactNode;
  /** Shows a dot on the tab. */
  hasNewContent?: boolean;
}

interface TabsProps {
  index: number;
  routes: TabRoute[];
  onIndexChange: (index: number) => void;
  /** Disables swiping between tabs, for example while the user drags something on the page. */
  isLocked?: boolean;
}

/** Tabs above swipeable pages. `onIndexChange` is also called when the selected tab is pressed again. */
export function Tabs({index, routes, onIndexChange, isLocked = false}: TabsProps) {
  const {width} = useWindowDimensions();
  return (
    <TabView
      navigationState={{index, routes}}
      onIndexChange={onIndexChange}
      initialLayout={{width}}
      // In browsers, swiping a horizontal list would also change the tab.
      swipeEnabled={!isLocked && !IS_WEB}
      // The default also closes the keyboard on mount, while the user types in a search field.
      keyboardDismissMode="on-drag"
      renderTabBar={() => <TabBar index={index} routes={routes} onIndexChange={onIndexChange} />}
      renderScene={({route}) => (
        <Stack f={1} {...{inert: route !== routes[index]}}>
          {route.component}
        </Stack>
      )}
    />
  );
}

/** Visible width of the previous tab. */
const NEIGHBOUR_WIDTH = 56;

function TabBar({index, routes, onIndexChange}: Omit<TabsProps, 'isLocked'>) {
  const arrowKeys = useArrowKeys('tab');
  const row = useRef<NativeScrollView>(null);
  const tabOffsets = useRef<number[]>([]);
  const scrollToTab = (position: number) => {
    const start = tabOffsets.current[position];
    if (start !== undefined) row.current?.scrollTo({x: Math.max(0, start - NEIGHBOUR_WIDTH)});
  };
  // After a swipe, the selected tab may be off-screen.
  useEffect(() => scrollToTab(index), [index]);
  return (
    <XStack py="$12">
      <ScrollView
        ref={row}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{px: '$16', py: '$4'}}
      >
        <XStack {...arrowKeys} role="tablist">
          {routes.map((route, position) => (
            <Pill
              key={route.key}
              title={route.title}
              hasNewContent={route.hasNewContent}
              isSelected={position === index}
              onPress={() => {
                Keyboard.dismiss();
                onIndexChange(position);
              }}
              onLayout={({nativeEvent}) => {
                tabOffsets.current[position] = nativeEvent.layout.x;
                // A link can select an off-screen tab before it has been measured.
                if (position === index) scrollToTab(position);
              }}
            />
          ))}
        </XStack>
      </ScrollView>
    </XStack>
  );
}

interface PillProps {
  title: string;
  hasNewContent?: boolean;
  isSelected: boolean;
  onPress: () => void;
  onLayout: (event: LayoutChangeEvent) => void;
}

function Pill({title, hasNewContent, isSelected, ...handlers}: PillProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <Stack
      {...activateOnSpace}
      role="tab"
      aria-selected={isSelected}
      {...handlers}
      hitSlop={4}
      px="$12"
      py="$8"
      mr="$12"
      borderRadius={20}
      outlineOffset={2}
      backgroundColor={isSelected ? '$buttonPrimary' : '$buttonSecondary'}
    >
      <Text variant="button2Bold" color={isSelected ? '$textInvertPrimary' : '$textPrimary'}>
        {title}
      </Text>
      {hasNewContent && (
        <Badge role="img" aria-label={t('new')} size="small" withBorder position="absolute" top={2} right={2} />
      )}
    </Stack>
  );
}
