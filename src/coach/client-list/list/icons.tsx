/*
 * Provides the icons for client badges: a chat symbol with a number on top, and two plan icons
 * made with createIcon. The symbol fills its box absolutely, so the number is centered over it
 * rather than placed beside it.
 */
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';

import {formatLocaleNumber} from '@/i18n';
import {ChatIcon as ChatSymbol} from '@/ui/icons/Chat.icon';
import {createIcon, outlined} from '@/ui/icons/createIcon';
import {Colors, Palette, TagCaps} from '@/ui/messenger';

const SIZE = 20;

interface ChatIconProps {
  /**
   * Expected to be positive, as Badges leaves the icon out at 0. A count of 9 shows "9" at font
   * size 12, and 10 shows "9+" at size 10 to fit the same box. The font multiplier is capped at 1
   * because the box doesn't grow with the system's text size.
   */
  count: number;
  style?: StyleProp<ViewStyle>;
}

/** Shows the number of unread messages. */
export const ChatIcon = ({count, style}: ChatIconProps) => (
  <View style={[{width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center'}, style]}>
    <View style={StyleSheet.absoluteFill}>
      <ChatSymbol variant="filled" size={SIZE} color={Colors.primary} />
    </View>
    <TagCaps
      text={count > 9 ? `${formatLocaleNumber(9)}+` : formatLocaleNumber(count)}
      fontWeight="bold"
      color={Palette.white}
      style={{fontSize: count > 9 ? 10 : 12}}
      maxFontSizeMultiplier={1}
    />
  </View>
);

/**
 * The type of this icon is also the parameter type of toBadgeIcon, so WorkoutDumbbell has to
 * remain compatible with it.
 */
export const MealplanIcon = createIcon(
  24,
  {
    d: 'M2.5 12h19a.8.8 0 0 1 .8.9a9.6 9.6 0 0 1-5.3 7.3v.8a1 1 0 0 1-1 1h-8a1 1 0 0 1-1-1v-.8a9.6 9.6 0 0 1-5.3-7.3a.8.8 0 0 1 .8-.9z',
  },
  outlined('M14.5 10l5-7', 2),
  {cx: 5.5, cy: 8.8, r: 1.7},
  {cx: 9, cy: 5.6, r: 1.7},
  {cx: 11.6, cy: 9, r: 1.7},
);

export const WorkoutDumbbell = createIcon(24, {
  d: 'M8 11h8v2h-8zM5 6h2a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1h-2a1 1 0 0 1-1-1v-10a1 1 0 0 1 1-1zM17 6h2a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1h-2a1 1 0 0 1-1-1v-10a1 1 0 0 1 1-1zM1.7 9h.6a.7.7 0 0 1 .7.7v4.6a.7.7 0 0 1-.7.7h-.6a.7.7 0 0 1-.7-.7v-4.6a.7.7 0 0 1 .7-.7zM21.7 9h.6a.7.7 0 0 1 .7.7v4.6a.7.7 0 0 1-.7.7h-.6a.7.7 0 0 1-.7-.7v-4.6a.7.7 0 0 1 .7-.7z',
});
