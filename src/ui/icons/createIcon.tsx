import {type ComponentProps, memo} from 'react';
import {Circle, Path, Svg} from 'react-native-svg';

type IconForm = 'filled' | 'outlined';

export interface DrawingProps extends Omit<ComponentProps<typeof Svg>, 'color' | 'children'> {
  /** Side of the square that the drawing is fitted into. */
  size?: number;
  color?: string;
  testID?: string;
}

export interface DrawingInFormsProps extends DrawingProps {
  variant?: IconForm;
}

type Box = number | [width: number, height: number];

interface ShapePaint {
  /** Only for a shape that keeps one colour whatever the icon's is. */
  fill?: string;
  fillRule?: 'evenodd';
  strokeWidth?: number;
  strokeLinecap?: 'round';
  strokeLinejoin?: 'round';
}

type Shape = ShapePaint & ({d: string} | {cx: number; cy: number; r: number});

/** An outline as most of the family has it. A smaller box takes a thinner one, so that all look alike at one size. */
export const outlined = (d: string, strokeWidth = 1.5): Shape => ({
  d,
  strokeWidth,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
});

export const evenOdd = (d: string): Shape => ({d, fillRule: 'evenodd'});

const viewBoxOf = (box: Box) => (typeof box === 'number' ? `0 0 ${box} ${box}` : `0 0 ${box[0]} ${box[1]}`);

/** A shape with a stroke width is outlined in the icon's colour, any other is filled with it. */
const paint = (shapes: Shape[], color?: string) =>
  shapes.map((shape, index) => {
    const props = {[shape.strokeWidth === undefined ? 'fill' : 'stroke']: color || '#000', ...shape};
    return 'd' in props ? <Path key={index} {...props} /> : <Circle key={index} {...props} />;
  });

/** Makes an icon's drawing from its box (one number for a square) and its shapes, bottom first. */
export const createIcon = (box: Box, ...shapes: Shape[]) => {
  const viewBox = viewBoxOf(box);
  return memo(({size, color, ...surface}: DrawingProps) => (
    <Svg width={size} height={size} viewBox={viewBox} fill="none" {...surface}>
      {paint(shapes, color)}
    </Svg>
  ));
};

/** The same for an icon that tab bars and toggles show filled when it is on. */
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
