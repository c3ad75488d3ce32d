/*
 * Lays out a logged activity, or a bundle of them, as a pressable card with an icon, title and
 * optional subtitle. The caller supplies the texts and the press handler, while the side and
 * colors are derived here from whether the viewer is the coach.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {Icon, ListItem, Square} from '@/ui';

import {ItemRow} from '../bubble/ItemRow';
import {useConversation} from '../model/ConversationContext';

interface LoggedRowProps {
  /**
   * Null is allowed because a log may have no type; the icon lookup receives it as it is.
   */
  activityType: TrackingActivityType | 'bundle' | null;
  title: string;
  subtitle?: ReactNode;
  onPress: () => void;
}

/** Displayed as the client's message. */
export function LoggedRow({activityType, title, subtitle, onPress}: LoggedRowProps) {
  const {isCoach} = useConversation();
  // Both colors are chosen together, so that the pressed shade always belongs to the resting one.
  // `as const` keeps them as literal token names instead of plain strings.
  const [color, pressedColor] = isCoach
    ? (['$surfaceTertiary', '$surfaceTertiaryPressed'] as const)
    : (['$chatBubbleBackground', '$chatBubbleBackgroundPressed'] as const);
  return (
    <ItemRow isOwn={!isCoach}>
      <View style={styles.card}>
        <ListItem
          title={title}
          subtitle={subtitle}
          startComponent={
            <Square size={32} br="$8" bg="$white">
              <Icon name={getActivityIconName(activityType)} size="$20" color="$textSecondary" />
            </Square>
          }
          endComponent={<Icon name="ChevronRightIcon" size="$20" />}
          size="md"
          showDivider={false}
          backgroundColor={color}
          pressStyle={{backgroundColor: pressedColor}}
          px="$12"
          onPress={onPress}
        />
      </View>
    </ItemRow>
  );
}

const styles = StyleSheet.create({card: {width: '80%', borderRadius: 12, overflow: 'hidden'}});
