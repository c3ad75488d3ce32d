/*
 * Renders amounts with their units as nested `LegacyText`, so that all parts flow as one text.
 * `ensureArray` accepts one part, several or none, `formatValue` prepares the value and
 * `getUnitGap` supplies what stands between value and unit. Without content, an empty text
 * remains.
 */
import type {ComponentProps} from 'react';

import {getUnitGap} from '@/shared/formatting';
import {LegacyText} from '@/ui/legacy';

import {ensureArray, formatValue, type UnitContent} from '../unitContent';

type TextProps = ComponentProps<typeof LegacyText>;

interface UnitProps extends UnitContent {
  variant?: TextProps['variant'];
  style?: TextProps['style'];
  /** Applied to each value with its unit. */
  textStyle?: TextProps['style'];
  /**
   * Falls back to `variant`, as does `unitVariant`; the two styles have no fallback.
   */
  valueVariant?: TextProps['variant'];
  valueStyle?: TextProps['style'];
  unitVariant?: TextProps['variant'];
  unitStyle?: TextProps['style'];
}

/** `Unit` with legacy text styles. Values and units can be styled separately. */
export function Unit({
  content,
  align = 'left',
  addSpaceBetweenValueAndUnit = true,
  variant,
  style,
  textStyle,
  valueVariant = variant,
  valueStyle,
  unitVariant = variant,
  unitStyle,
}: UnitProps) {
  // The separating space sits outside the value and unit texts but inside the part, so it takes
  // `textStyle`: trailing for `left`, leading for `right`.
  return (
    <LegacyText variant={variant} style={style}>
      {ensureArray(content).map((part, index) => (
        <LegacyText key={index} variant={variant} style={textStyle}>
          {align === 'right' && ' '}
          <LegacyText variant={valueVariant} style={valueStyle}>
            {formatValue(part)}
          </LegacyText>
          {getUnitGap(part.unit, addSpaceBetweenValueAndUnit)}
          <LegacyText variant={unitVariant} style={unitStyle}>
            {part.unit}
          </LegacyText>
          {align === 'left' && ' '}
        </LegacyText>
      ))}
    </LegacyText>
  );
}
