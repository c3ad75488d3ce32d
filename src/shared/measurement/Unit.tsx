/*
 * Joins one or several values with their units into a single text.
 */
import {formatWithUnit} from '@/shared/formatting';
import {Text} from '@/ui';
import type {TextVariant} from '@/ui/text/Text';

import {ensureArray, type UnitContent} from './unitContent';

interface UnitProps extends UnitContent {
  variant?: TextVariant;
  postfix?: string;
}

/** Renders values with their units on one line, e.g. "1 h 5 min". */
export function Unit({content, align = 'left', addSpaceBetweenValueAndUnit = true, variant, postfix = ''}: UnitProps) {
  const parts = ensureArray(content).map(part => formatWithUnit(part, addSpaceBetweenValueAndUnit));
  // The space goes after each part when aligned left and before it otherwise, so a left-aligned
  // `postfix` follows a space: "1 h 5 min " + postfix.
  const line = parts.map(part => (align === 'left' ? `${part} ` : ` ${part}`)).join('');
  return <Text variant={variant}>{line + postfix}</Text>;
}
