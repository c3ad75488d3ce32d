/*
 * Draws measurements as a smoothed line with a fading area below it, month names and, if
 * requested, a y-axis with grid lines. The outer component measures the width, and `Graph` turns
 * it into two scales that map dates and values to pixels. The axis ranges come from `chartAxes`,
 * and the paths, grid lines and labels use the same scales, so they stay aligned. Data must be
 * sorted by date, because the paths connect the points in the given order.
 */
import {scaleLinear, scaleTime} from 'd3-scale';
import {area, curveBasis, line} from 'd3-shape';
import {subWeeks} from 'date-fns';
import {type ReactNode, useId} from 'react';
import {type ColorValue, StyleSheet, View} from 'react-native';
import Svg, {ClipPath, G, Line, LinearGradient, Path, Rect, Stop, Text as SvgText} from 'react-native-svg';

import {useToday} from '@/core/react/today';
import {useLocale} from '@/i18n';
import {formatNumber} from '@/shared/formatting';
import {useLocalisedMonthName} from '@/shared/measurement';
import {Text, useTheme} from '@/ui';
import {useWidth} from '@/ui/layout/useWidth';
import {useCoachTheme} from '@/ui/legacy';

import {getMonthTicks, getTimeRange, getValueRange} from './chartAxes';

export interface GraphPoint {
  x: Date;
  y: number;
}

interface MeasurementGraphProps {
  /** Oldest first. */
  data: readonly GraphPoint[];
  height: number;
  unit: string;
  title?: ReactNode;
  hideSubtitle?: boolean;
  showYAxis?: boolean;
  color?: ColorValue;
}

/**
 * Space below the plot for the month names.
 */
const BOTTOM = 35;
const RIGHT = 15;
/**
 * Keeps the line away from the clipped edge. Otherwise, half of its stroke would be cut off at the
 * lowest value.
 */
const PLOT_PADDING = 5;
const LINE_WIDTH = 3;
const LABEL = {fontFamily: 'Inter-SemiBold', fontSize: 16};
const MONTH_SPACE = 44;

/** A single point can't form a line, so add one a week earlier. */
const ensureTwoPoints = ([first, ...others]: readonly GraphPoint[]) =>
  first && others.length === 0 ? [{...first, x: subWeeks(first.x, 1)}, first] : [first, ...others].filter(Boolean);

/**
 * Nothing is drawn until the layout has reported a width. The fixed height already reserves the
 * space, so the content below doesn't jump.
 */
export function WeightGoalDetailsScreenMeasurementGraph({height, ...props}: MeasurementGraphProps) {
  const {width, onLayout} = useWidth();
  return (
    // The list below contains the same data.
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={{height}} onLayout={onLayout}>
      {width > 0 && <Graph {...props} height={height} width={width} />}
    </View>
  );
}

function Graph({
  data,
  height,
  width,
  unit,
  title,
  hideSubtitle = false,
  showYAxis = false,
  color,
}: MeasurementGraphProps & {width: number}) {
  const id = useId();
  const locale = useLocale();
  const {getMonthName} = useLocalisedMonthName();
  const {textSecondary, surfaceTertiary} = useTheme().color;
  const {primaryHighlight} = useCoachTheme().colors;
  const today = useToday();
  const stroke = color ?? primaryHighlight;

  // Without data, the filter removes the undefined `first`, which TypeScript can't tell, hence the
  // cast.
  const points = ensureTwoPoints(data) as GraphPoint[];
  const left = showYAxis ? 50 : 30;
  const top = showYAxis ? 10 : 0;
  const base = height - BOTTOM;
  // Uses all points, even those before the visible period. For 79.4 and 80, the range is 79 to 80.
  // Without data it's -5 to 5, so the scale still works.
  const {range, lines} = getValueRange(points.map(({y}) => y));
  const time = getTimeRange(
    points.map(({x}) => x),
    today,
  );
  const x = scaleTime([time.start, time.end], [left, width - RIGHT]);
  // Reversed, because y grows downwards in SVG. With a height of 300 and a y-axis, the base is
  // 265, so the lowest value is at 260 and the highest at 15.
  const y = scaleLinear(range, [base - PLOT_PADDING, top + PLOT_PADDING]);

  const toX = (point: GraphPoint) => x(point.x);
  const toY = (point: GraphPoint) => y(point.y);
  // Points outside the range would stretch the gradient. Keep the last three, which affect the curve at the edge.
  const firstVisible = points.findIndex(point => point.x >= time.start);
  // If the first visible index is 10, this starts at 7. The lower limit matters because a negative
  // start would make `slice` count from the end.
  const visible = points.slice(Math.max(firstVisible - 3, 0));
  const areaPath = area<GraphPoint>(toX, base, toY).curve(curveBasis)(visible);
  const linePath = line<GraphPoint>(toX, toY).curve(curveBasis)(visible);

  // Drops names that don't fit on the right or are too close to the previous one that was kept.
  // With a width of 400, the last possible position is 371. Of names at 50, 80 and 130, the second
  // is dropped, as it's just 30 after the first.
  const months = getMonthTicks(time)
    .map(month => ({name: getMonthName(month), x: x(month)}))
    .filter(month => month.x + MONTH_SPACE <= width + RIGHT)
    .reduce<{name: string; x: number}[]>(
      (visible, month) => (month.x - (visible.at(-1)?.x ?? -Infinity) < MONTH_SPACE ? visible : [...visible, month]),
      [],
    );
  // The newest measurement, or undefined without data, which hides the subtitle.
  const last = data.at(-1);

  return (
    <>
      <Svg width={width} height={height}>
        <LinearGradient id={`fill${id}`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={stroke} stopOpacity={0.13} />
          <Stop offset="0.85" stopColor={stroke} stopOpacity={0} />
        </LinearGradient>
        <ClipPath id={`plot${id}`}>
          <Rect x={left} y={0} width={width - left} height={base} />
        </ClipPath>
        {showYAxis &&
          points.length > 0 &&
          lines.map(amount => (
            <G key={amount}>
              <Line x1={left} x2={width - RIGHT} y1={y(amount)} y2={y(amount)} stroke={surfaceTertiary.val} />
              <SvgText {...LABEL} x={left - 5} y={y(amount) + 5} textAnchor="end" fill={textSecondary.val}>
                {formatNumber(amount, locale)}
              </SvgText>
            </G>
          ))}
        {months.map(month => (
          <SvgText {...LABEL} key={month.x} x={month.x} y={height - 10} fill={textSecondary.val}>
            {month.name}
          </SvgText>
        ))}
        {areaPath && linePath && (
          <G clipPath={`url(#plot${id})`}>
            <Path d={areaPath} fill={`url(#fill${id})`} />
            <Path d={linePath} fill="none" stroke={stroke} strokeWidth={LINE_WIDTH} strokeLinecap="round" />
          </G>
        )}
      </Svg>
      {(title || !hideSubtitle) && (
        <View style={styles.corner}>
          {title}
          {!hideSubtitle && last && (
            <Text variant="title2">{`${formatNumber(last.y, locale, {maximumFractionDigits: 1})} ${unit}`}</Text>
          )}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({corner: {position: 'absolute', top: 0, right: 0, alignItems: 'flex-end'}});
