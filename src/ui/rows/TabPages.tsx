/*
 * Shows each route's component as a swipeable page without a tab bar; the owner holds the index
 * and must pass back the one it gets from `onIndexChange`.
 */
import {useWindowDimensions} from 'react-native';
import {TabView} from 'react-native-tab-view';

import type {TabPagesProps} from './TabPages.types';

/** Pages side by side that follow the finger. */
export function TabPages({index, routes, onIndexChange, isLocked = false}: TabPagesProps) {
  const {width} = useWindowDimensions();
  return (
    <TabView
      navigationState={{index, routes}}
      onIndexChange={onIndexChange}
      initialLayout={{width}}
      swipeEnabled={!isLocked}
      renderTabBar={() => null}
      renderScene={({route}) => route.component}
    />
  );
}
