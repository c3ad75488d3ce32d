import {Text} from 'react-native';

import {fontFaces} from '../theme/tokens';
import type {ThemeColors} from '../theme/tokens';
import type {FieldPart} from './fieldContent.types';

/** What a text field is given to show. */
export const getFieldContent = (
  value: string | undefined,
  parts: readonly FieldPart[] | undefined,
  colors: ThemeColors,
) =>
  parts?.some(part => part.isHighlighted)
    ? {
        children: parts.map(({text, isHighlighted}, index) =>
          isHighlighted ? (
            <Text key={index} style={{fontFamily: fontFaces.$bold, color: colors.textInfo}}>
              {text}
            </Text>
          ) : (
            text
          ),
        ),
      }
    : {value};
