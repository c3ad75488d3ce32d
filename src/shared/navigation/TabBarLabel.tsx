/*
 * Makes label renderers for tabs: the text is fixed up front, and the navigator later supplies the
 * focus state that picks the colour.
 */
import {memo} from 'react';

import {Text} from '@/ui';

interface TabBarLabelProps {
  focused: boolean;
  children: string;
}

/**
 * Both props are primitives, so `memo` skips a label whose text and focus stay the same.
 */
const TabBarLabel = memo(({focused, children}: TabBarLabelProps) => (
  <Text
    variant="micro"
    color={focused ? '$textPrimary' : '$textSecondary'}
    flexGrow={1}
    flexShrink={0}
    pt="$4"
    ta="center"
    numberOfLines={1}
    maxFontSizeMultiplier={1.3}
  >
    {children}
  </Text>
));
TabBarLabel.displayName = 'TabBarLabel';

/** For a tab's `tabBarLabel`: the navigator's own would show the route's title. */
export const getTabBarLabel = (text: string) => (label: {focused: boolean}) => (
  <TabBarLabel focused={label.focused}>{text}</TabBarLabel>
);
