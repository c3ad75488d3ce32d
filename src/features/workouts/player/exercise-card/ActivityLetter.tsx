import type {TextStyle} from 'react-native';

import {Circle} from '@/ui';
import {LegacyText, useCoachTheme} from '@/ui/legacy';

/** Names the exercises of a superset or circuit: "A", "B". */
export const getActivityLetter = (index: number) => String.fromCodePoint('A'.codePointAt(0)! + index);

interface ActivityLetterProps {
  index: number;
  /** On a grey circle. Otherwise in the coach's colour. */
  withBackground?: boolean;
  style?: TextStyle;
}

export function ActivityLetter({index, withBackground = false, style}: ActivityLetterProps) {
  const {primary} = useCoachTheme().colors;
  const letter = (
    <LegacyText
      variant="subtitle2"
      textAlign="center"
      color={withBackground ? undefined : primary}
      style={style}
      maxFontSizeMultiplier={1.2}
    >
      {getActivityLetter(index)}
    </LegacyText>
  );
  return withBackground ? (
    <Circle size="$24" bg="$surfaceTertiary">
      {letter}
    </Circle>
  ) : (
    letter
  );
}
