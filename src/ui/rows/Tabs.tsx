import {type ReactNode, useEffect, useRef} from 'react';
import {useWindowDimensions, type View} from 'react-native';
import {TabView} from 'react-native-tab-view';

import {IS_WEB} from '@/platform/target';

import {spacePresses, useArrowKeys} from '../controls/keyboard';
import {Badge} from '../display/Badge';
import {ScrollView} from '../layout/ScrollView';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';

export interface TabRoute {
  key: string;
  title: string;
  component: ReactNode;
  /** Shows a dot on the tab until the owner clears it. */
  hasNewContent?: boolean;
}

interface TabsProps {
  index: number;
  routes: TabRoute[];
  /** Called when a tab is pressed, also the selected one, and when a page is swiped to. */
  onIndexChange: (index: number) => void;
}

/** Pages side by side under a row of pills. Fills its parent. */
export function Tabs({index, routes, onIndexChange}: TabsProps) {
  const {width} = useWindowDimensions();
  return (
    <TabView
      navigationState={{index, routes}}
      onIndexChange={onIndexChange}
      initialLayout={{width}}
      renderTabBar={() => <TabBar index={index} routes={routes} onIndexChange={onIndexChange} />}
      renderScene={({route}) => <Page isShown={route.key === routes[index]?.key}>{route.component}</Page>}
    />
  );
}

interface PageProps {
  isShown: boolean;
  children: ReactNode;
}

/** Keeps the keyboard out of the pages beside the shown one: a focus there would scroll them into view. */
function Page({isShown, children}: PageProps) {
  const ref = useRef<View>(null);
  useEffect(() => {
    if (IS_WEB) (ref.current as unknown as HTMLElement).inert = !isShown;
  }, [isShown]);
  return (
    <Stack ref={ref} flex={1}>
      {children}
    </Stack>
  );
}

function TabBar({index, routes, onIndexChange}: TabsProps) {
  const arrowKeys = useArrowKeys('tab');
  return (
    <XStack py="$16">
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{px: 16}}>
        <XStack {...arrowKeys} role="tablist">
          {routes.map((route, position) => (
            <Pill
              key={route.key}
              title={route.title}
              hasNewContent={route.hasNewContent}
              isSelected={position === index}
              onPress={() => onIndexChange(position)}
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
}

function Pill({title, hasNewContent, isSelected, onPress}: PillProps) {
  return (
    <Stack
      {...spacePresses}
      role="tab"
      aria-selected={isSelected}
      onPress={onPress}
      px="$12"
      py="$8"
      mr="$12"
      borderRadius={20}
      backgroundColor={isSelected ? '$buttonPrimary' : '$buttonSecondary'}
    >
      <Text variant="button2Bold" color={isSelected ? '$textInvertPrimary' : '$textPrimary'}>
        {title}
      </Text>
      {hasNewContent && <Badge size="small" withBorder position="absolute" top={2} right={2} />}
    </Stack>
  );
}
