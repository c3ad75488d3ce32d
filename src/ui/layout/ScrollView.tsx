import type {Ref} from 'react';
import {ScrollView as NativeScrollView, type ScrollViewProps as NativeScrollViewProps} from 'react-native';

import {splitStyleProps, type ViewStyleProps} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';

type OwnStyle = keyof ViewStyleProps | 'contentContainerStyle';

export interface ScrollViewProps extends Omit<NativeScrollViewProps, OwnStyle>, ViewStyleProps {
  ref?: Ref<NativeScrollView>;
  contentContainerStyle?: ViewStyleProps;
}

/** A scroll view whose own and whose content's style properties take tokens. */
export function ScrollView({contentContainerStyle, style, ...props}: ScrollViewProps) {
  const colors = useColors();
  const {style: own, rest} = splitStyleProps(props, colors);
  const content = contentContainerStyle && splitStyleProps(contentContainerStyle, colors).style;
  return <NativeScrollView keyboardShouldPersistTaps="handled" {...rest} style={[own, style]} contentContainerStyle={content} />;
}
