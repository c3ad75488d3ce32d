import type {ComponentProps, ComponentType} from 'react';
import {Svg} from 'react-native-svg';

import type {DrawingProps} from '../icons/createIcon';
import {Stack, type StackProps} from '../layout/Stack';
import {type LegacyColorPath, resolveLegacyColor} from './colors';
import {type GlyphName, glyphs} from './glyphs';
import {vexiaLegacyKitTheme} from './theme';
import {useLegacyColors} from './VexiaLegacyKitProvider';

const namedSizes: Record<string, number> = {xs: 16, sm: 20, md: 24, lg: 28, xl: 32};
const steps: Record<string, unknown> = vexiaLegacyKitTheme.sizes;

/** A name ("lg"), a step of the legacy scale (6 is 24 points) or, beyond the scale, points. */
type LegacyIconSize = number | string;

function resolveIconSize(size: LegacyIconSize): number {
  const found = namedSizes[size] ?? steps[size];
  return typeof found === 'number' ? found : parseFloat(String(size));
}

interface LegacyIconStyle {
  size?: LegacyIconSize;
  color?: LegacyColorPath | (string & {});
}

type LegacyIconProps = LegacyIconStyle & Omit<ComponentProps<typeof Svg>, 'color'>;

/** Wraps custom SVG shapes, which can use `currentColor`. Supports legacy sizes and colours. */
export function LegacyIcon({size = 'md', color = 'text.primaryText', ...props}: LegacyIconProps) {
  const side = resolveIconSize(size);
  return <Svg width={side} height={side} color={resolveLegacyColor(color, useLegacyColors())} {...props} />;
}

interface GlyphProps extends Omit<DrawingProps, 'name'> {
  name: GlyphName;
}

/** An icon with a size in points and a plain colour. */
export function MaterialCommunityIcons({name, size = 24, color = '#000', ...props}: GlyphProps) {
  const Glyph: ComponentType<DrawingProps> = glyphs[name];
  return <Glyph size={size} color={color} {...props} />;
}

interface MaterialCommunityIconProps extends LegacyIconStyle, Omit<StackProps, 'children'> {
  name: GlyphName;
}

/** An icon with legacy sizes and colours. */
export function MaterialCommunityIcon({
  name,
  size = 'md',
  color = 'text.primaryText',
  ...props
}: MaterialCommunityIconProps) {
  const colors = useLegacyColors();
  return (
    <Stack {...props}>
      <MaterialCommunityIcons name={name} size={resolveIconSize(size)} color={resolveLegacyColor(color, colors)} />
    </Stack>
  );
}
