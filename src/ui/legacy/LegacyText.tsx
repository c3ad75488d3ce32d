/*
 * Text of the legacy kit. A variant is a set of props for the main `Text`, spread first so that
 * single props can override it.
 */
import type {ReactNode} from 'react';
import {Text as NativeText} from 'react-native';

import {Text, type TextProps} from '../text/Text';
import {type LegacyColorPath, resolveLegacyColor} from './colors';
import {vexiaLegacyKitTheme} from './theme';
import {useLegacyColors} from './VexiaLegacyKitProvider';

const {textVariants} = vexiaLegacyKitTheme;

export interface LegacyTextProps extends Omit<TextProps, 'variant' | 'color'> {
  variant?: keyof typeof textVariants;
  /** A path such as "text.primaryText", or any colour. */
  color?: LegacyColorPath | (string & {});
}

export function LegacyText({variant = 'body2', color = 'text.primaryText', ...props}: LegacyTextProps) {
  const colors = useLegacyColors();
  // The colour comes last, so one set by a variant wouldn't apply.
  return <Text {...textVariants[variant]} {...props} color={resolveLegacyColor(color, colors)} />;
}

/**
 * Doesn't resolve legacy paths: `textColor` must be a real colour, not "text.primaryText".
 */
export function SmallButtonText({textColor, children}: {textColor: string; children: ReactNode}) {
  return <NativeText style={{fontSize: 15, fontFamily: 'Inter-Bold', color: textColor}}>{children}</NativeText>;
}
