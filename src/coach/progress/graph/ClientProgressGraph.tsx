/*
 * Draws the client's weight graph with its weight and month labels, either whole in the overview
 * or as a strip that scrolls sideways. The time frame sets the width, the width sets the
 * coordinates, and the coordinates feed the drawing, the selected dot and the hit tests. In the
 * strip, the scroll offset and the selected check-in follow each other: scrolling selects the
 * nearest point, and a tap beside the dots selects a neighbour and scrolls to it. The selection
 * itself belongs to the parent and changes through setMeasurementByPoint.
 */
import {memo, useEffect, useMemo, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {useToday} from '@/core/react/today';
import {formatLocaleNumber} from '@/i18n';
import {getYAxisLabels, useConverter, useXAxisLabels} from '@/shared/measurement';
import {Caption, Colors, H4} from '@/ui/messenger';

import {type ClientPeriod, type EnergyEntry, getWeight, type MeasurementRecord} from '../progressRecord';
import {
  findNearestPoint,
  findNeighbour,
  findPoint,
  getGraphCoordinates,
  getTimeFrame,
  type GraphPoint,
} from './graphCoordinates';
import {GraphScroller, type GraphScrollerHandle, type GraphTap} from './GraphScroller';
import {findPressedPoint, getGraphStyle, renderSvg, SelectedDot} from './renderSvg';

/**
 * GraphArea subtracts this and the gap from the window width to get widthUnit, so the styles below
 * must use the same values.
 */
export const GRAPH_WEIGHT_LABELS_WIDTH = 34;
export const GRAPH_GAP = 10;

interface ClientProgressGraphProps {
  /** Oldest first, at least one. */
  measurementHistory: readonly MeasurementRecord[];
  energyHistory: readonly EnergyEntry[];
  /** If false, all check-ins have the client's starting weight. */
  hasAnyWeightMeasurements: boolean;
  /** In kilograms. */
  goalWeight: number | null;
  clientPeriod: ClientPeriod | null;
  height: number;
  /** The visible width. It shows one month, or everything in the overview. */
  widthUnit: number;
  measurement: MeasurementRecord;
  setMeasurementByPoint: (point: GraphPoint) => void;
  isOverview?: boolean;
  /** False while the overview covers this graph. A tap then selects the previous or the next check-in. */
  areDotsPressable?: boolean;
  onStartScroll?: () => void;
  onEndScroll?: () => void;
  lockTabs: (isLocked: boolean) => void;
}

/** Scrolling selects the check-in in the middle. */
export const ClientProgressGraph = memo(function ClientProgressGraph({
  measurementHistory,
  energyHistory,
  hasAnyWeightMeasurements,
  goalWeight,
  clientPeriod,
  height,
  widthUnit,
  measurement,
  setMeasurementByPoint,
  isOverview = false,
  areDotsPressable = true,
  onStartScroll,
  onEndScroll,
  lockTabs,
}: ClientProgressGraphProps) {
  const {startDate, endDate, months} = useMemo(
    () => getTimeFrame({measurementHistory, clientPeriod}),
    [measurementHistory, clientPeriod],
  );
  // With a widthUnit of 300, a time frame of three months is 900 wide in the strip and 300 in the
  // overview.
  const width = Math.round(isOverview ? widthUnit : widthUnit * months);
  const {convertWeight} = useConverter();
  const today = useToday();
  const coordinates = useMemo(
    () =>
      getGraphCoordinates({
        height,
        width,
        startDate,
        endDate,
        energyHistory,
        measurementHistory,
        hasAnyWeightMeasurements,
        goalWeight,
        today,
        convertWeight: kilograms => convertWeight(kilograms).value,
      }),
    [
      height,
      width,
      startDate,
      endDate,
      energyHistory,
      measurementHistory,
      hasAnyWeightMeasurements,
      goalWeight,
      today,
      convertWeight,
    ],
  );
  const points = coordinates.metricsCoords;
  const graphStyle = useMemo(() => getGraphStyle({isOverview, months}), [isOverview, months]);
  // Leaves out the selected check-in, which SelectedDot draws on top, so that moving the selection
  // while scrolling doesn't render the whole graph again.
  const drawing = useMemo(
    () =>
      renderSvg({
        coordinates,
        measurementHistory,
        width,
        height,
        pieceWidth: widthUnit + (isOverview ? 20 : 0),
        graphStyle,
      }),
    [coordinates, measurementHistory, width, height, widthUnit, isOverview, graphStyle],
  );

  // A check-in without a weight has no dot of its own once others have been weighed. If none has,
  // all of them are drawn at the starting weight and can be selected.
  const hasPoint = !hasAnyWeightMeasurements || getWeight(measurement) !== undefined;
  const selected = hasPoint ? findPoint(points, measurement) : undefined;
  const canvas = (
    <>
      <View style={[styles.canvas, {width, height}]}>
        {drawing}
        {selected && <SelectedDot point={selected} first={points[0]} graphStyle={graphStyle} />}
      </View>
      <MonthLabels startDate={startDate} endDate={endDate} width={width} isOverview={isOverview} />
    </>
  );

  // Half a screen of padding lets every point reach the middle, where its x equals the scroll offset.
  const inset = widthUnit / 2;
  // The extra space on the right lets the last point reach the middle too. With a widthUnit of
  // 300, a width of 600 and the last point at 590, the content is 150 + 740 = 890 wide, so
  // scrolling ends at 890 - 300 = 590.
  const contentWidth = inset + Math.max(width, (points.at(-1)?.x ?? 0) + inset);
  const scroller = useRef<GraphScrollerHandle>(null);
  // The last known offset. It is a ref because it changes with each scroll event and nothing
  // rendered depends on it.
  const scrollOffset = useRef(selected?.x ?? 0);
  // A drag also changes the selection, but then the selected point is already the nearest to the
  // offset and the effect stops. Without that check the graph would jump to the point under the
  // user's finger.
  useEffect(() => {
    // While covered by the overview, follow the selection, so that a drag starts there.
    if (areDotsPressable || !selected || findNearestPoint(points, scrollOffset.current) === selected) return;
    scrollOffset.current = selected.x;
    scroller.current?.scrollTo(selected.x);
  }, [areDotsPressable, points, selected]);
  // The offset is stored before the selection changes, because the effect above compares the two.
  // Offsets that stay nearest to the same check-in cause no update.
  const selectNearest = (offset: number) => {
    scrollOffset.current = offset;
    const point = findNearestPoint(points, offset);
    if (point && point.measurementId !== measurement.id) setMeasurementByPoint(point);
  };
  // The x of a tap includes the padding on the left, which is removed to compare it with the
  // points. If no dot was hit, the visible half decides: with a widthUnit of 300, a tap at 100
  // goes back and one at 200 goes forward. At either end there is no neighbour and nothing
  // happens.
  const tap = ({x, y, visibleX}: GraphTap) => {
    const pressed = areDotsPressable && findPressedPoint(points, {x: x - inset, y}, graphStyle);
    if (pressed) return setMeasurementByPoint(pressed);
    const next = findNeighbour(points, measurement, visibleX < inset ? 'before' : 'after');
    if (!next) return undefined;
    setMeasurementByPoint(next);
    scroller.current?.scrollTo(next.x);
  };

  return (
    <View style={styles.row}>
      <WeightLabels measurementHistory={measurementHistory} goalWeight={goalWeight} height={height} />
      {isOverview ? (
        <View style={{width}}>{canvas}</View>
      ) : (
        <GraphScroller
          ref={scroller}
          width={widthUnit}
          initialOffset={selected?.x ?? 0}
          onScroll={selectNearest}
          onTap={tap}
          onStartScroll={onStartScroll}
          onEndScroll={onEndScroll}
          lockTabs={lockTabs}
        >
          <View style={{width: contentWidth, paddingLeft: inset}}>{canvas}</View>
        </GraphScroller>
      )}
    </View>
  );
});

type WeightLabelsProps = Pick<ClientProgressGraphProps, 'measurementHistory' | 'goalWeight' | 'height'>;

const WeightLabels = memo(function WeightLabels({measurementHistory, goalWeight, height}: WeightLabelsProps) {
  const {convertWeight} = useConverter();
  // Check-ins without a weight are skipped. If none has one, there are no labels, but the column
  // keeps its width.
  const weights = measurementHistory
    .flatMap(record => getWeight(record) ?? [])
    .map(weight => convertWeight(weight).value);
  const labels = weights.length > 0 ? getYAxisLabels(weights, goalWeight && convertWeight(goalWeight).value) : [];
  return (
    <View style={[styles.weights, {height}]}>
      {formatLabels(labels).map(label => (
        <H4 key={label} text={label} numberOfLines={1} maxFontSizeMultiplier={1.3} />
      ))}
    </View>
  );
});

/** From top to bottom, in whole numbers, or with a decimal if two labels would be the same. */
export function formatLabels(labels: readonly number[]) {
  // The set removes repeated texts, which also keeps the React keys unique. For 70, 70.4 and 70.8,
  // whole numbers give only "71" and "70", two texts for three labels, so one decimal is used.
  const format = (maximumFractionDigits: number) => [
    ...new Set(labels.toReversed().map(label => formatLocaleNumber(label, {maximumFractionDigits}))),
  ];
  const wholeNumbers = format(0);
  return wholeNumbers.length < labels.length ? format(1) : wholeNumbers;
}

interface MonthLabelsProps {
  startDate: Date;
  endDate: Date;
  width: number;
  isOverview: boolean;
}

const MAX_MONTHS = 6;
/** Minimum space to the right of a label's start. The rest of the name may overflow. */
const MONTH_LABEL_SPACE = 22;

const MonthLabels = memo(function MonthLabels({startDate, endDate, width, isOverview}: MonthLabelsProps) {
  const months = useXAxisLabels(startDate, endDate) ?? [];
  // In the overview, 14 months give a step of 3 and the labels at 0, 3, 6, 9 and 12, within the
  // maximum.
  const step = isOverview ? Math.ceil(months.length / MAX_MONTHS) : 1;
  return (
    <View style={[styles.months, {width}]}>
      {months
        .filter((_, index) => index % step === 0)
        .map(({year, monthIndex, monthName, posXPct}) => (
          <Caption
            key={`${year} ${monthIndex}`}
            text={monthName.toUpperCase()}
            numberOfLines={1}
            maxFontSizeMultiplier={1.3}
            style={[styles.month, {left: Math.min((posXPct / 100) * width, width - MONTH_LABEL_SPACE)}]}
          />
        ))}
    </View>
  );
});

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: GRAPH_GAP},
  weights: {width: GRAPH_WEIGHT_LABELS_WIDTH, justifyContent: 'space-between'},
  canvas: {flexDirection: 'row', borderLeftWidth: 1, borderBottomWidth: 1, borderColor: Colors.Misc.divider},
  months: {height: 30},
  month: {position: 'absolute', top: 4, minWidth: 26, textAlign: 'center'},
});
