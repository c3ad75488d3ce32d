import {type ComponentProps, memo} from 'react';
import {Circle, Path, Svg} from 'react-native-svg';

type IconForm = 'filled' | 'outlined';

export interface DrawingProps extends Omit<ComponentProps<typeof Svg>, 'color' | 'children'> {
  /** Width and height. */
  size?: number;
  color?: string;
  testID?: string;
}

export interface DrawingInFormsProps extends DrawingProps {
  variant?: IconForm;
}

type Box = number | [width: number, height: number];

interface ShapePaint {
  /** For shapes that ignore the icon's colour. */
  fill?: string;
  fillRule?: 'evenodd';
  strokeWidth?: number;
  strokeLinecap?: 'round';
  strokeLinejoin?: 'round';
}

type Shape = ShapePaint & ({d: string} | {cx: number; cy: number; r: number});

/** A stroked shape. Use a thinner stroke in a smaller view box, so that all icons match when displayed at one size. */
export const outlined = (d: string, strokeWidth = 1.5): Shape => ({
  d,
  strokeWidth,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
});

export const evenOdd = (d: string): Shape => ({d, fillRule: 'evenodd'});

const viewBoxOf = (box: Box) => (typeof box === 'number' ? `0 0 ${box} ${box}` : `0 0 ${box[0]} ${box[1]}`);

/** Shapes with a stroke width are outlined, others are filled. */
const paint = (shapes: Shape[], color?: string) =>
  shapes.map((shape, index) => {
    const props = {[shape.strokeWidth === undefined ? 'fill' : 'stroke']: color || '#000', ...shape};
    return 'd' in props ? <Path key={index} {...props} /> : <Circle key={index} {...props} />;
  });

/** Creates an icon from its view box (a single number for a square) and its shapes, ordered from back to front. */
export const createIcon = (box: Box, ...shapes: Shape[]) => {
  const viewBox = viewBoxOf(box);
  return memo(({size, color, ...surface}: DrawingProps) => (
    <Svg width={size} height={size} viewBox={viewBox} fill="none" {...surface}>
      {paint(shapes, color)}
    </Svg>
  ));
};

/** Like `createIcon`, with a second, filled variant for selected tabs and toggles. */
export const createIconWithVariants = (
  box: Box,
  standard: IconForm,
  forms: Record<IconForm, Shape[]>,
  standardSize?: number,
) => {
  const viewBox = viewBoxOf(box);
  return memo(({size = standardSize, color, variant = standard, ...surface}: DrawingInFormsProps) => (
    <Svg width={size} height={size} viewBox={viewBox} fill="none" {...surface}>
      {paint(forms[variant], color)}
    </Svg>
  ));
};
