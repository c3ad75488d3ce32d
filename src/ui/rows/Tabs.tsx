import {spacePresses, useArrowKeys} from '../controls/keyboard';
import {Badge} from '../display/Badge';
import {ScrollView} from '../layout/ScrollView';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {TabPages} from './TabPages';
import type {TabPagesProps} from './TabPages.types';

/**
 * Pages side by side under a row of pills. Fills its parent. `onIndexChange` is called when a tab is pressed, also the
 * selected one, and when a page is swiped to.
 */
export function Tabs(props: TabPagesProps) {
  return (
    <Stack flex={1}>
      <TabBar {...props} />
      <TabPages {...props} />
    </Stack>
  );
}

function TabBar({index, routes, onIndexChange}: TabPagesProps) {
  const arrowKeys = useArrowKeys('tab');
  return (
    <XStack py="$12">
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{px: '$16', py: '$4'}}>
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
      outlineOffset={2}
      backgroundColor={isSelected ? '$buttonPrimary' : '$buttonSecondary'}
    >
      <Text variant="button2Bold" color={isSelected ? '$textInvertPrimary' : '$textPrimary'}>
        {title}
      </Text>
      {hasNewContent && <Badge size="small" withBorder position="absolute" top={2} right={2} />}
    </Stack>
  );
}
