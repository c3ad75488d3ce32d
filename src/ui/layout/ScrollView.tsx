import type {Ref} from 'react';
import {ScrollView as NativeScrollView, type ScrollViewProps as NativeScrollViewProps} from 'react-native';
import type {KeyboardAwareScrollViewRef} from 'react-native-keyboard-controller';

import {IS_WEB} from '@/platform/target';

import {KeyboardAwareScrollView} from '../inputs/KeyboardAwareScrollView';
import {splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';

type OwnStyle = keyof ViewStyleProps | 'contentContainerStyle';

export interface ScrollViewProps extends Omit<NativeScrollViewProps, OwnStyle>, ViewStyleProps {
  ref?: Ref<NativeScrollView>;
  contentContainerStyle?: ViewStyleProps;
}

/** Accepts style tokens for itself and its content. A vertical one keeps the focused field above the keyboard. */
export function ScrollView({ref, contentContainerStyle, style, ...props}: ScrollViewProps) {
  const colors = useColors();
  const {style: own, rest} = splitStyleProps(props, colors);
  // Browsers only scroll elements that clip their content.
  if (IS_WEB) delete own.overflow;
  const content = contentContainerStyle && splitStyleProps(contentContainerStyle, colors).style;
  const shared = {...rest, style: [own, style], contentContainerStyle: content};
  if (props.horizontal) return <NativeScrollView ref={ref} keyboardShouldPersistTaps="handled" {...shared} />;
  // Its ref type extends the scroll view's.
  return <KeyboardAwareScrollView ref={ref as Ref<KeyboardAwareScrollViewRef>} {...shared} />;
}
