/*
 * Draws the projection's illustration as a falling, level or rising curve. Each exported chart
 * hands a constant layout to the shared `WeightChart`, which draws guide lines, the curve, a dot
 * at the start, a star at the target and a labelled box above each of the two. All coordinates are
 * units of the layout's view box, which scales with the available width, so sizes such as the
 * font's scale along.
 */
import {type ReactNode, useId} from 'react';
import Svg, {Circle, G, Line, LinearGradient, Path, Rect, Stop, Text as SvgText} from 'react-native-svg';

import {Stack, useTheme} from '@/ui';

interface WeightChartProps {
  /** Including the unit. */
  currentWeight: string;
  targetWeight: string;
}

interface Point {
  x: number;
  y: number;
}

interface ChartLayout {
  width: number;
  height: number;
  from: Point;
  to: Point;
  /**
   * Path data that stops short of both markers. In `loseLayout` the dot at x = 26 with radius 6
   * reaches 32, and the path starts at 33; the star at 323 reaches back to about 315, and the path
   * ends at 311.
   */
  curve: string;
  /**
   * Upper edges of the boxes at `from` and `to`, in that order. A box with its pointer takes up 33
   * units, so a top of 0 leaves 4 units above a dot whose upper edge is at 43 − 6 = 37.
   */
  boxTops: [number, number];
}

const loseLayout: ChartLayout = {
  width: 347,
  height: 135,
  from: {x: 26, y: 43},
  to: {x: 323, y: 124},
  curve: 'M33 44C110 50 130 112 222 120C256 123 282 124 311 124',
  boxTops: [0, 81],
};
const maintainLayout: ChartLayout = {
  width: 356,
  height: 96,
  from: {x: 24, y: 67},
  to: {x: 332, y: 72},
  curve: 'M31 67C120 60 220 80 320 72',
  boxTops: [21, 28],
};
const gainLayout: ChartLayout = {
  width: 347,
  height: 135,
  from: {x: 26, y: 124},
  to: {x: 323, y: 43},
  curve: 'M33 124C130 122 150 64 232 50C262 45 284 43 311 43',
  boxTops: [81, 0],
};

export const WeightGoalEditScreenLoseChart = (props: WeightChartProps) => (
  <WeightChart {...props} layout={loseLayout} />
);
export const WeightGoalEditScreenMaintainChart = (props: WeightChartProps) => (
  <WeightChart {...props} layout={maintainLayout} />
);
export const WeightGoalEditScreenGainChart = (props: WeightChartProps) => (
  <WeightChart {...props} layout={gainLayout} />
);

/** Only the labels depend on the data. */
function WeightChart({currentWeight, targetWeight, layout}: WeightChartProps & {layout: ChartLayout}) {
  // Gradients are referenced by id, so each chart instance needs ids of its own.
  const id = useId();
  const {textPrimary, borderPrimary, white} = useTheme().color;
  const {width, height, from, to, curve, boxTops} = layout;
  // The aspect ratio equals the view box's, so the drawing fills the stack without empty margins.
  // Screen readers get one label such as "80 kg → 75 kg" for the whole image. The guide lines lie
  // 8 units from each edge and in the middle: at a height of 135, that is 8, 67.5 and 127.
  return (
    <Stack width="100%" aspectRatio={width / height} role="img" aria-label={`${currentWeight} → ${targetWeight}`}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${width} ${height}`}>
        <Fade
          id={`guide${id}`}
          width={width}
          color={borderPrimary.val}
          opacities={[0, 1, 1, 0]}
          offsets={[0, 0.307, 0.693, 1]}
        />
        <Fade
          id={`curve${id}`}
          width={width}
          color={textPrimary.val}
          opacities={[0.04, 1, 0.04]}
          offsets={[0, 0.667, 1]}
        />
        {[8, height / 2, height - 8].map(y => (
          <Line
            key={y}
            x1={0}
            x2={width}
            y1={y}
            y2={y}
            stroke={`url(#guide${id})`}
            strokeDasharray="4 6"
            strokeLinecap="round"
          />
        ))}
        <Path
          d={curve}
          fill="none"
          stroke={`url(#curve${id})`}
          strokeWidth={3}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        <Circle cx={from.x} cy={from.y} r={6} fill={textPrimary.val} />
        <Circle cx={from.x} cy={from.y} r={3} fill={white.val} />
        <Path
          d={STAR}
          transform={`translate(${to.x} ${to.y})`}
          fill={borderPrimary.val}
          stroke={textPrimary.val}
          strokeWidth={1.5}
          strokeLinejoin="round"
        />
        <WeightBox x={from.x} top={boxTops[0]} chartWidth={width}>
          {currentWeight}
        </WeightBox>
        <WeightBox x={to.x} top={boxTops[1]} chartWidth={width}>
          {targetWeight}
        </WeightBox>
      </Svg>
    </Stack>
  );
}

/** Centred on the origin. */
const STAR = 'M0-8L2.4-3.2L7.6-2.5L3.8 1.2L4.7 6.5L0 4L-4.7 6.5L-3.8 1.2L-7.6-2.5L-2.4-3.2Z';

interface FadeProps {
  id: string;
  width: number;
  color: string;
  /**
   * Paired with `offsets` by index, so both arrays need the same length.
   */
  opacities: number[];
  offsets: number[];
}

// In user space, because a horizontal line has no bounding box that the gradient could fill.
const Fade = ({id, width, color, opacities, offsets}: FadeProps) => (
  <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={width} y2={0}>
    {opacities.map((opacity, index) => (
      <Stop key={index} offset={offsets[index]} stopColor={color} stopOpacity={opacity} />
    ))}
  </LinearGradient>
);

/**
 * The width is a minimum: longer labels widen the box.
 */
const BOX = {width: 48, height: 29, radius: 8};
/**
 * An estimate per character at font size 9, used instead of measuring the text. It has to change
 * along with the font or its size.
 */
const LETTER_WIDTH = 5.4;

interface WeightBoxProps {
  x: number;
  top: number;
  chartWidth: number;
  /**
   * Must be a plain string, because its length determines the box's width.
   */
  children: string & ReactNode;
}

function WeightBox({x, top, chartWidth, children}: WeightBoxProps) {
  const {textPrimary, white} = useTheme().color;
  // "80 kg" needs 5 × 5.4 + 10 = 37 and gets the minimum of 48. "180.5 lb" gets 8 × 5.4 + 10 =
  // 53.2.
  const width = Math.max(BOX.width, children.length * LETTER_WIDTH + 10);
  // Centres the box on the marker but keeps it inside the chart. At x = 26 a width of 53.2 would
  // start at −0.6, so it starts at 0. The pointer isn't shifted and still points at the marker.
  const left = Math.min(Math.max(x - width / 2, 0), chartWidth - width);
  // The pointer starts half a unit above this edge, so that it overlaps the box without a seam,
  // and its tip ends 4 units below.
  const bottom = top + BOX.height;
  return (
    <G>
      <Rect x={left} y={top} width={width} height={BOX.height} rx={BOX.radius} fill={textPrimary.val} />
      <Path d={`M${x - 4} ${bottom - 0.5}h8l-4 4.5z`} fill={textPrimary.val} />
      <SvgText
        x={left + width / 2}
        y={top + BOX.height / 2 + 3.2}
        textAnchor="middle"
        fontFamily="Inter-Bold"
        fontSize={9}
        fill={white.val}
      >
        {children}
      </SvgText>
    </G>
  );
}
