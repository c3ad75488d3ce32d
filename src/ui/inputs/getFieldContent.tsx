import {Text} from 'react-native';

import {IS_WEB} from '@/platform/target';

import {fontFaces, type ThemeColors} from '../theme/tokens';

export interface FieldPart {
  text: string;
  isHighlighted: boolean;
}

/** Browser fields can't style parts of their text, so they get the plain value. */
export function getFieldContent(value: string | undefined, parts: readonly FieldPart[] = [], colors: ThemeColors) {
  if (IS_WEB || !parts.some(part => part.isHighlighted)) return {value};
  const style = {fontFamily: fontFaces.$bold, color: colors.textInfo};
  return {
    children: parts.map(({text, isHighlighted}, index) =>
      isHighlighted ? (
        <Text key={index} style={style}>
          {text}
        </Text>
      ) : (
        text
      ),
    ),
  };
}
