import type {Ref} from 'react';
import type {ScrollViewProps, ViewStyle} from 'react-native';
import type {KeyboardAwareScrollViewRef} from 'react-native-keyboard-controller';
import Animated from 'react-native-reanimated';

interface Props extends ScrollViewProps {
  ref?: Ref<KeyboardAwareScrollViewRef>;
}

/**
 * Browsers scroll to the focused field on their own. `keyboardDismissMode` must be off: React Native Web treats every
 * scroll as a drag, so the field would lose the focus.
 */
export const KeyboardAwareScrollView = ({ref, style, ...props}: Props) => (
  <Animated.ScrollView
    ref={ref as Ref<never>}
    keyboardShouldPersistTaps="handled"
    {...props}
    style={[aboveButton, style]}
    keyboardDismissMode="none"
  />
);

/** Space for the footer button, which covers the bottom of the page. */
const aboveButton = {scrollPaddingBottom: 96} as ViewStyle;
