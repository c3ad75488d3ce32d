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
  getTicks: (top: number) => number[];
  formatTick: (value: number) => string;
}

interface ActivityKPIsBarChartProps {
  /** What the amounts are, for those who hear it. */
  label: string;
  /** In the order of their dates. */
  data: readonly ChartDay[];
  /** Where several are in force on a day, the first one holds. */
  goals: readonly ChartGoal[];
  period: Period;
  /** The scale reaches at least so far, and above the highest value by the head-room. */
  scale: {floor: number; headSpace: number};
  formatValue: (value: number) => string;
  /** For amounts whose scale is not one of plain numbers. */
  axis?: ChartAxis;
  isLoading: boolean;
  /** The amounts are not known: the chart is empty, and says nothing of any day. */
  isUnknown: boolean;
}

const HEIGHT = 250;
const MARGIN = 6;
const PADDING = {right: 34, top: 70, bottom: 18};
/** Between the plot's edge and the first bar. */
const INDENT = 20;
const TOOLTIP_BOTTOM = 52;
/** An empty day's share of the scale. */
const STUB = 0.015;
const TICKS = 5;
/** Left of the bars: room for the scale, whose longest text may be "1h 30min" or "1 Std. 30 Min.". */
const getAxisWidth = (texts: string[]) => Math.max(40, 22 + 5.2 * Math.max(...texts.map(text => text.length)));
/** Of the widest short name of a weekday, with a gap. */
const NAME_WIDTH = 32;
const plainAxis: ChartAxis = {
  getTicks: top => scaleLinear([0, top], [0, 1]).ticks(TICKS),
  formatTick: compactNumber,
};

const looks = {
  [Period.Week]: {barWidth: 22, radius: 4, starShift: 10},
  [Period.Month]: {barWidth: 5, radius: 2, starShift: 0},
};

const weekday = {format: 'none', weekday: 'short'} as const;
const fullDate = {format: 'none', day: 'numeric', month: 'short', year: 'numeric'} as const;

/** A rectangle with round corners around the middle `x`. */
function drawBar(x: number, y: number, width: number, height: number, radius: number) {
  const r = Math.min(radius, height / 2);
  const [w, h] = [width - 2 * r, height - 2 * r];
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  const sides = [`h${w}`, corner(r, r), `v${h}`, corner(-r, r), `h${-w}`, corner(-r, -r), `v${-h}`, corner(r, -r)];
  return `M${x - w / 2} ${y}${sides.join('')}z`;
}

/** The amounts of a week's or a month's days against the daily goal. A touch picks the day that is shown in words. */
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
  const todaysPlace = data.findIndex(({date}) => isSameDay(date, today));
  // A place, not a date: it stays on its weekday while the user moves through the weeks. Until one is picked it is today's.
  const [{place, isPicked}, setSelected] = useState({place: todaysPlace, isPicked: false});
  if (!isPicked && todaysPlace >= 0 && todaysPlace !== place) setSelected({place: todaysPlace, isPicked});
  const lastIndex = data.length - 1;
  /** On the 31st, a shorter month shows its last day. */
  const selected = Math.min(place, lastIndex);

  const days = withDailyGoals(data, goals);
  const width = windowWidth - 2 * MARGIN;
  const base = HEIGHT - PADDING.bottom;
  const top = Math.max(scale.floor, ...days.flatMap(({value, goal}) => [value, goal])) + scale.headSpace;
  const y = scaleLinear([0, top], [base, PADDING.top]);
  const ticks = axis.getTicks(top);
  const axisWidth = getAxisWidth(ticks.map(axis.formatTick));
  const places = scalePoint([...days.keys()], [axisWidth + INDENT, width - PADDING.right - INDENT]);
  const x = (index: number) => places(index) ?? 0;
  const barTop = (value: number) => y(Math.max(value, STUB * top));
  const {radius, starShift, ...look} = looks[period];
  // A long scale leaves the days little room on a small phone.
  const barWidth = Math.min(look.barWidth, 0.75 * places.step());

  const select = (index: number) => {
    const place = Math.min(Math.max(index, 0), lastIndex);
    setSelected({place, isPicked: place !== todaysPlace});
  };
  const move = (steps: number) => select(selected + steps);
  const tap = Gesture.Tap()
    .withTestId('chart-tap')
    .runOnJS(true)
    .onEnd(event => select(Math.round((event.x - x(0)) / places.step())));

  // A shape for each colour, not for each day: a press redraws them all.
  const grid = (amounts: number[]) =>
    amounts.map(amount => `M${axisWidth} ${y(amount)}H${width - PADDING.right}`).join('');
  const bars = (areGoalsMet: boolean) =>
    days
      .map(({value, isGoalMet}, index) =>
        isGoalMet === areGoalsMet ? drawBar(x(index), barTop(value), barWidth, base - barTop(value), radius) : '',
      )
      .join('');

  const goalLine = line<number>(x, index => y(days[index]!.goal)).curve(curveStep)(
    [...days.keys()].filter(index => days[index]!.goal > 0),
  );
  const lastGoal = days[lastIndex]?.goal ?? 0;
  const selectedDay = isUnknown ? undefined : days[selected];
  const selectedText = selectedDay && {
    value: formatValue(selectedDay.value),
    date: isSameDay(selectedDay.date, today) ? t('today') : formatDate(selectedDay.date),
  };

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
          <DayNames days={days} period={period} x={x} hasSpace={places.step() >= NAME_WIDTH} />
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
        {selectedText && <ChartTooltip {...selectedText} x={x(selected)} within={width} />}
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
  x: (index: number) => number;
  hasSpace: boolean;
}

/** Each day of a week, and every fifth of a month. */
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
          {/* There is no room for the full stop of "man." and "mer.". */}
          {isWeek ? formatDate(date).replace('.', '') : date.getDate()}
        </SvgText>
      ),
  );
}

const styles = StyleSheet.create({
  chart: {height: HEIGHT, marginHorizontal: MARGIN},
});
