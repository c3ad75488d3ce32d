/*
 * Draws a bar for each day, the daily goal as a dashed line, and a tooltip for the selected day.
 * The layout is computed in a fixed order on each render: the highest value or goal sets the top
 * of the axis, the top sets the ticks, the widest tick label sets the left edge, and that edge
 * sets the spacing of the bars. Taps, keys and accessibility actions all end in one function that
 * clamps the index and stores it. Days are addressed by their index throughout.
 */
import {scaleLinear, scalePoint} from 'd3-scale';
import {curveStep, line} from 'd3-shape';
import {isSameDay} from 'date-fns';
import {useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Svg, {Line, Path, Text as SvgText} from 'react-native-svg';

import {useToday} from '@/core/react/today';
import {useMobileTranslation} from '@/i18n';
import {useFormatDate} from '@/shared/formatting';
import {Period} from '@/shared/periods';
import {CenteredActivityIndicator} from '@/shared/screen';
import {useTheme} from '@/ui';
import {sliderKeys} from '@/ui/controls/keyboard';

import {type ChartDay, type ChartGoal, compactNumber, withDailyGoals} from './chartDays';
import {ChartTooltip} from './ChartTooltip';

interface ChartAxis {
  /**
   * Receives the top of the axis with the head space included. The ticks must be distinct, since
   * they serve as React keys, and should lie between 0 and the top.
   */
  getTicks: (top: number) => number[];
  formatTick: (value: number) => string;
}

interface ActivityKPIsBarChartProps {
  label: string;
  /** Oldest first. */
  data: readonly ChartDay[];
  /** If several goals apply to a day, the first one is used. */
  goals: readonly ChartGoal[];
  period: Period;
  /** The axis reaches at least to `floor`, and exceeds the highest value by `headSpace`. */
  scale: {floor: number; headSpace: number};
  /**
   * Writes the selected day's value, both in the tooltip and in the text for screen readers.
   */
  formatValue: (value: number) => string;
  /** For values with special units, such as durations. */
  axis?: ChartAxis;
  isLoading: boolean;
  /** True if the values are not available. The chart is then empty and describes no day. */
  isUnknown: boolean;
}

const HEIGHT = 250;
const MARGIN = 6;
/**
 * The plot is 250 - 70 - 18 = 162 high. The top padding keeps even the highest bar below the
 * tooltip, and the bottom padding holds the day names.
 */
const PADDING = {right: 34, top: 70, bottom: 18};
const BAR_INSET = 20;
const TOOLTIP_BOTTOM = 52;
/** Height of an empty day's bar, relative to the axis. */
const MIN_BAR_SHARE = 0.015;
/**
 * Only a hint for d3, which prefers round steps: a top of 5 gives the six ticks from 0 to 5.
 */
const TICKS = 5;
/** Fits labels such as "1h 30min" or "1 Std. 30 Min.". */
const getAxisWidth = (texts: string[]) => Math.max(40, 22 + 5.2 * Math.max(...texts.map(text => text.length)));
const WEEKDAY_WIDTH = 32;
const plainAxis: ChartAxis = {
  // Only the domain matters for the ticks, so the output range is arbitrary.
  getTicks: top => scaleLinear([0, top], [0, 1]).ticks(TICKS),
  formatTick: compactNumber,
};

const barStyles = {
  [Period.Week]: {barWidth: 22, radius: 4, starShift: 10},
  [Period.Month]: {barWidth: 5, radius: 2, starShift: 0},
};

const weekday = {format: 'none', weekday: 'short'} as const;
const fullDate = {format: 'none', day: 'numeric', month: 'short', year: 'numeric'} as const;

/**
 * Traces a rounded bar clockwise from its top left, where x is the centre and y the upper edge.
 * The radius is limited to half the height, as the straight sides would otherwise get a negative
 * length: a bar 3 high with radius 4 uses 1.5.
 */
function getBarPath(x: number, y: number, width: number, height: number, radius: number) {
  const r = Math.min(radius, height / 2);
  const [w, h] = [width - 2 * r, height - 2 * r];
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  const sides = [`h${w}`, corner(r, r), `v${h}`, corner(-r, r), `h${-w}`, corner(-r, -r), `v${-h}`, corner(r, -r)];
  return `M${x - w / 2} ${y}${sides.join('')}z`;
}

export function ActivityKPIsBarChart({
  label,
  data,
  goals,
  period,
  scale,
  formatValue,
  axis = plainAxis,
  isLoading,
  isUnknown,
}: ActivityKPIsBarChartProps) {
  const {width: windowWidth} = useWindowDimensions();
  const {formatDate} = useFormatDate(fullDate);
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const colors = useTheme().color;
  const today = useToday();
  // Is -1 if the data doesn't include today, as in an earlier week.
  const todayIndex = data.findIndex(({date}) => isSameDay(date, today));
  // An index rather than a date, so that the same weekday stays selected in other weeks. Follows today until the user
  // selects a day.
  const [{dayIndex, isPicked}, setSelected] = useState({dayIndex: todayIndex, isPicked: false});
  // Setting state during render is fine here because the condition no longer holds once the index
  // equals today's. If today isn't in the data, the last index is kept.
  if (!isPicked && todayIndex >= 0 && todayIndex !== dayIndex) setSelected({dayIndex: todayIndex, isPicked});
  const lastIndex = data.length - 1;
  /** Shorter months select their last day. */
  const selected = Math.min(dayIndex, lastIndex);

  // Keeps the order and length of the data, so an index means the same day in both.
  const days = withDailyGoals(data, goals);
  const width = windowWidth - 2 * MARGIN;
  const base = HEIGHT - PADDING.bottom;
  // Goals are included, so that the goal line fits even if no day comes near it. With a floor of
  // 3, a head space of 2, a best day of 6 and a goal of 8, the top is 10.
  const top = Math.max(scale.floor, ...days.flatMap(({value, goal}) => [value, goal])) + scale.headSpace;
  // The range is reversed because y grows downwards in SVG: 0 lies at 232 and the top at 70.
  const y = scaleLinear([0, top], [base, PADDING.top]);
  const ticks = axis.getTicks(top);
  const axisWidth = getAxisWidth(ticks.map(axis.formatTick));
  // Spreads the bar centres evenly, with an inset so that the outer bars stay clear of the labels.
  // In a window 390 wide with an axis of 40, seven days run from 60 to 324 in steps of 44.
  const xScale = scalePoint([...days.keys()], [axisWidth + BAR_INSET, width - PADDING.right - BAR_INSET]);
  // The fallback covers an index outside the data, such as -1 when no day is selected.
  const x = (index: number) => xScale(index) ?? 0;
  // An empty day still gets a stub of 0.015 × 162 = 2.43, so that it remains visible as a day.
  const barTop = (value: number) => y(Math.max(value, MIN_BAR_SHARE * top));
  const {radius, starShift, ...barStyle} = barStyles[period];
  // With wide axis labels, there is little space for the bars on small phones.
  const barWidth = Math.min(barStyle.barWidth, 0.75 * xScale.step());

  // Accepts any number and clamps it, so callers needn't check the bounds. Choosing today clears
  // isPicked, which makes the selection follow today again.
  const select = (index: number) => {
    const dayIndex = Math.min(Math.max(index, 0), lastIndex);
    setSelected({dayIndex, isPicked: dayIndex !== todayIndex});
  };
  // Starts from the clamped index rather than the stored one. With index 30 kept from a longer
  // month, a step back in a month of 30 days goes from 29 to 28.
  const move = (steps: number) => select(selected + steps);
  // Selects the nearest bar, so a tap needn't hit it: with the first bar at 60 and steps of 44, a
  // tap at 160 gives 2.27 and selects index 2. The handler sets React state and therefore has to
  // run on the JS thread.
  const tap = Gesture.Tap()
    .withTestId('chart-tap')
    .runOnJS(true)
    .onEnd(event => select(Math.round((event.x - x(0)) / xScale.step())));

  // One path per colour instead of one per day, because selecting a day redraws everything.
  const grid = (amounts: number[]) =>
    amounts.map(amount => `M${axisWidth} ${y(amount)}H${width - PADDING.right}`).join('');
  // Called once for each colour. Each day is drawn by exactly one of the two calls and adds an
  // empty string to the other.
  const bars = (areGoalsMet: boolean) =>
    days
      .map(({value, isGoalMet}, index) =>
        isGoalMet === areGoalsMet ? getBarPath(x(index), barTop(value), barWidth, base - barTop(value), radius) : '',
      )
      .join('');

  // Days without a goal are left out, as they would pull the line down to 0. The step curve
  // changes height halfway between two days. Without any goal the result is null and no line is
  // drawn.
  const goalLine = line<number>(x, index => y(days[index]!.goal)).curve(curveStep)(
    [...days.keys()].filter(index => days[index]!.goal > 0),
  );
  // The star marks the goal at the end of the line, so it is missing if the last day has no goal.
  const lastGoal = days[lastIndex]?.goal ?? 0;
  // Undefined also if the index is outside the data. Tooltip, marker line and spoken text then
  // disappear together.
  const selectedDay = isUnknown ? undefined : days[selected];
  const selectedText = selectedDay && {
    value: formatValue(selectedDay.value),
    date: isSameDay(selectedDay.date, today) ? t('today') : formatDate(selectedDay.date),
  };

  // To assistive technology the chart is a slider over its days, with positions counted from 1.
  // The drawing, the tooltip and the loading indicator ignore touches, so that these reach the
  // view with the tap gesture.
  return (
    <GestureDetector gesture={tap}>
      <View
        {...sliderKeys(move)}
        accessible
        focusable
        role="slider"
        aria-label={label}
        aria-valuemin={1}
        aria-valuemax={days.length}
        aria-valuenow={selected + 1}
        aria-valuetext={selectedText && `${selectedText.date}: ${selectedText.value}`}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent}) => move(nativeEvent.actionName === 'increment' ? 1 : -1)}
        style={[styles.chart, {width}]}
      >
        <Svg width={width} height={HEIGHT} pointerEvents="none">
          <Path d={grid(ticks.filter(tick => tick > 0))} stroke={colors.surfaceTertiary.val} strokeDasharray="1" />
          <Path d={grid([0])} stroke={colors.surfaceTertiary.val} />
          {ticks.map(tick => (
            <SvgText
              key={tick}
              x={axisWidth - 6}
              y={y(tick) + 4}
              textAnchor="end"
              fontFamily="Inter-Regular"
              fontSize={12}
              fill={colors.textSecondary.val}
            >
              {axis.formatTick(tick)}
            </SvgText>
          ))}
          {selectedDay && (
            <Line
              x1={x(selected)}
              x2={x(selected)}
              y1={TOOLTIP_BOTTOM}
              y2={barTop(selectedDay.value) - 4}
              stroke={colors.textTertiary.val}
            />
          )}
          <Path d={bars(true)} fill={colors.dataVisPrimary.val} />
          <Path d={bars(false)} fill={colors.surfaceOverlayMin.val} />
          <DayNames days={days} period={period} x={x} hasSpace={xScale.step() >= WEEKDAY_WIDTH} />
          {goalLine && (
            <Path d={goalLine} fill="none" stroke={colors.dataVisPrimary.val} strokeWidth={2} strokeDasharray="6" />
          )}
          {lastGoal > 0 && (
            <SvgText
              x={x(lastIndex) + starShift}
              y={y(lastGoal) + 5}
              textAnchor="middle"
              fontSize={15}
              fill={colors.dataVisPrimary.val}
            >
              ★
            </SvgText>
          )}
        </Svg>
        {selectedText && <ChartTooltip {...selectedText} x={x(selected)} chartWidth={width} />}
        {isLoading && (
          <View pointerEvents="none" style={StyleSheet.absoluteFill}>
            <CenteredActivityIndicator />
          </View>
        )}
      </View>
    </GestureDetector>
  );
}

interface DayNamesProps {
  days: readonly ChartDay[];
  period: Period;
  /**
   * The chart's own scale, which puts the labels exactly under the bars.
   */
  x: (index: number) => number;
  hasSpace: boolean;
}

/**
 * A week names each day, while a month has room only for every fifth date: 5, 10, 15 and so on.
 * Days after today are paler.
 */
function DayNames({days, period, x, hasSpace}: DayNamesProps) {
  const {formatDate} = useFormatDate(weekday);
  const today = useToday();
  const colors = useTheme().color;
  const isWeek = period === Period.Week;
  return days.map(
    ({date}, index) =>
      (isWeek || date.getDate() % 5 === 0) && (
        <SvgText
          key={index}
          x={x(index)}
          y={HEIGHT - 3}
          textAnchor="middle"
          fontFamily="Inter-SemiBold"
          fontSize={hasSpace ? 14 : 12}
          fill={date > today ? colors.textTertiary.val : colors.textPrimary.val}
        >
          {/* Some languages abbreviate with a full stop, for which there is no space. */}
          {isWeek ? formatDate(date).replace('.', '') : date.getDate()}
        </SvgText>
      ),
  );
}

const styles = StyleSheet.create({
  chart: {height: HEIGHT, marginHorizontal: MARGIN},
});
