import type {Ref} from 'react';
import type {ScrollViewProps, ViewStyle} from 'react-native';
import type {KeyboardAwareScrollViewRef} from 'react-native-keyboard-controller';
import Animated from 'react-native-reanimated';

interface Props extends ScrollViewProps {
  ref?: Ref<KeyboardAwareScrollViewRef>;
}

/**
 * A browser scrolls to the focused field by itself. The field keeps the focus whatever `keyboardDismissMode` says: to a browser
 * every scroll is a drag, also the one that brings the field into sight.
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

/** Room for a screen's main button, which lies over the page. */
const aboveButton = {scrollPaddingBottom: 96} as ViewStyle;
