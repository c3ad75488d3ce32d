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
import {GraphScroller} from './GraphScroller';
import type {GraphScrollerHandle, GraphTap} from './GraphScroller.types';
import {findPressedPoint, getGraphStyle, renderSvg, SelectedDot} from './renderSvg';

export const GRAPH_WEIGHT_LABELS_WIDTH = 34;
export const GRAPH_GAP = 10;

interface ClientProgressGraphProps {
  /** Oldest first, at least one. */
  measurementHistory: readonly MeasurementRecord[];
  energyHistory: readonly EnergyEntry[];
  /** False where all check-ins carry the weight that the client started with. */
  hasAnyWeightMeasurements: boolean;
  /** In kilograms. */
  goalWeight: number | null;
  clientPeriod: ClientPeriod | null;
  height: number;
  /** What is seen at once: a month, or in the overview everything. */
  widthUnit: number;
  measurement: MeasurementRecord;
  setMeasurementByPoint: (point: GraphPoint) => void;
  isOverview?: boolean;
  /** False where another graph is seen in its place: then a press selects what comes before or after. */
  areDotsPressable?: boolean;
  onStartScroll?: () => void;
  onEndScroll?: () => void;
  lockTabs: (isLocked: boolean) => void;
}

/** The weight over time, above the calories. Scrolled month by month, it selects the check-in in its middle. */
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
  const look = useMemo(() => getGraphStyle({isOverview, months}), [isOverview, months]);
  const drawing = useMemo(
    () =>
      renderSvg({coordinates, measurementHistory, width, height, pieceWidth: widthUnit + (isOverview ? 20 : 0), look}),
    [coordinates, measurementHistory, width, height, widthUnit, isOverview, look],
  );

  const hasPoint = !hasAnyWeightMeasurements || getWeight(measurement) !== undefined;
  const selected = hasPoint ? findPoint(points, measurement) : undefined;
  const canvas = (
    <>
      <View style={[styles.canvas, {width, height}]}>
        {drawing}
        {selected && <SelectedDot point={selected} first={points[0]} look={look} />}
      </View>
      <MonthLabels startDate={startDate} endDate={endDate} width={width} isOverview={isOverview} />
    </>
  );

  // With half a screen beside it every point reaches the middle, and stands there when the offset is its own place.
  const inset = widthUnit / 2;
  const contentWidth = inset + Math.max(width, (points.at(-1)?.x ?? 0) + inset);
  const scroller = useRef<GraphScrollerHandle>(null);
  const place = useRef(selected?.x ?? 0);
  useEffect(() => {
    // Out of sight it follows the selection: a drag begins where the coach is.
    if (areDotsPressable || !selected || findNearestPoint(points, place.current) === selected) return;
    place.current = selected.x;
    scroller.current?.scrollTo(selected.x);
  }, [areDotsPressable, points, selected]);
  const selectNearest = (offset: number) => {
    place.current = offset;
    const point = findNearestPoint(points, offset);
    if (point && point.measurementId !== measurement.id) setMeasurementByPoint(point);
  };
  const tap = ({x, y, visibleX}: GraphTap) => {
    const pressed = areDotsPressable && findPressedPoint(points, {x: x - inset, y}, look);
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
          startsAt={selected?.x ?? 0}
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

/** From the top, in whole numbers; with a decimal where two of them would read the same. */
export function formatLabels(labels: readonly number[]) {
  const write = (maximumFractionDigits: number) => [
    ...new Set(labels.toReversed().map(label => formatLocaleNumber(label, {maximumFractionDigits}))),
  ];
  const whole = write(0);
  return whole.length < labels.length ? write(1) : whole;
}

interface MonthLabelsProps {
  startDate: Date;
  endDate: Date;
  width: number;
  isOverview: boolean;
}

const MAX_MONTHS = 6;
/** Before the end; the rest of the name reaches beyond it. */
const MONTH_SPACE = 22;

const MonthLabels = memo(function MonthLabels({startDate, endDate, width, isOverview}: MonthLabelsProps) {
  const months = useXAxisLabels(startDate, endDate) ?? [];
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
            style={[styles.month, {left: Math.min((posXPct / 100) * width, width - MONTH_SPACE)}]}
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
