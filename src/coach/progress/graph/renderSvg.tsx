/*
 * Draws the weight and calorie graph as a row of SVG pieces, and the selected dot as a view of its
 * own. The coordinates arrive already scaled to pixels by getGraphCoordinates. Drawing, selection
 * and hit testing share getDotPosition, so they agree as long as they get the same graphStyle and
 * the same first point. The pieces begin TOP_PADDING above y = 0, which is why code working in
 * view coordinates adds that padding.
 */
import {area, curveStepAfter, line} from 'd3-shape';
import {View} from 'react-native';
import Svg, {Circle, G, Line, Path} from 'react-native-svg';

import {Colors} from '@/ui/messenger';

import {hasOwnWeight, type MeasurementRecord} from '../progressRecord';
import type {getGraphCoordinates, GraphPoint} from './graphCoordinates';

type Coordinates = ReturnType<typeof getGraphCoordinates>;

/** Space for the dot of the highest point. */
const TOP_PADDING = 20;
/** Space for the dot of the last point. */
const RIGHT_PADDING = 12;

/** Lines are thicker when fewer months share the width. */
export function getGraphStyle({isOverview, months}: {isOverview: boolean; months: number}) {
  const clamp = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);
  // An overview of 6 months gets lines of 30 / 6 = 5 and dots of about 6.7. One month reaches the
  // upper limits of 8 and 9, and twelve months the lower ones of 3 and 4.
  return isOverview
    ? {lineWidth: clamp(30 / months, 3, 8), dotRadius: clamp(40 / months, 4, 9)}
    : {lineWidth: 5, dotRadius: 9};
}

type GraphStyle = ReturnType<typeof getGraphStyle>;

/** Move the first dot to the right, or the edge would clip it. */
const getDotPosition = (point: GraphPoint, first: GraphPoint | undefined, {lineWidth, dotRadius}: GraphStyle) => ({
  cx: point === first ? point.x + dotRadius : point.x,
  cy: point.y - lineWidth / 4,
});

interface RenderSvgOptions {
  coordinates: Coordinates;
  measurementHistory: readonly MeasurementRecord[];
  width: number;
  height: number;
  /** Android can't draw an image that is many screens wide, so the graph is split. */
  pieceWidth: number;
  graphStyle: GraphStyle;
}

/** Everything except the selected dot, so that selecting another one doesn't redraw the graph. */
export function renderSvg({coordinates, measurementHistory, width, height, pieceWidth, graphStyle}: RenderSvgOptions) {
  const {metricsCoords, calorieCoords, goalPoint} = coordinates;
  const first = metricsCoords[0];
  const last = metricsCoords.at(-1);
  const today = calorieCoords.at(-1);
  // Without a weight point nothing is drawn, not even the calories.
  if (!first || !last) return null;

  const toX = ({x}: GraphPoint) => x;
  const toY = ({y}: GraphPoint) => y;
  // The same elements go into every piece, and the viewBox of each cuts out its part. The area
  // starts at the true x of the first point, but the weight line starts at its shifted dot. The
  // calorie line holds a value until the next entry. The path generators return null without
  // points, hence the empty strings.
  const lines = (
    <>
      <Path d={area<GraphPoint>(toX, height, toY)(metricsCoords) ?? ''} fill={Colors.Graph.areaUnderCurve} />
      <Path
        d={line<GraphPoint>(toX, toY).curve(curveStepAfter)(calorieCoords) ?? ''}
        fill="none"
        stroke={Colors.Graph.calorieLine}
        strokeWidth={3}
      />
      {today && <Circle cx={today.x} cy={today.y} r={5} fill={Colors.Graph.calorieLine} />}
      <Path
        d={line<GraphPoint>(point => getDotPosition(point, first, graphStyle).cx, toY)(metricsCoords) ?? ''}
        fill="none"
        stroke={Colors.Graph.weightLine}
        strokeWidth={graphStyle.lineWidth}
      />
      {goalPoint && (
        <Line
          x1={last.x}
          y1={last.y}
          x2={goalPoint.x}
          y2={goalPoint.y}
          stroke={Colors.Graph.goalLine}
          strokeWidth={2}
          strokeDasharray="8 10"
          opacity={0.8}
        />
      )}
    </>
  );
  // Points whose record has no weight of its own still get a dot, but with the inactive outline.
  const idsWithOwnWeight = new Set(measurementHistory.filter(hasOwnWeight).map(({id}) => id));
  const dots = metricsCoords.map(point => ({
    ...getDotPosition(point, first, graphStyle),
    id: point.measurementId,
    color: idsWithOwnWeight.has(point.measurementId) ? Colors.Graph.dotOutline : Colors.Graph.dotOutlineInactive,
  }));

  // With a width of 1000 and pieces of 400, 1012 / 400 rounds up to 3 pieces: 0 to 400, 400 to 800
  // and 800 to 1012. A dot near a seam is drawn in both neighbours, or half of it would be
  // missing: with a radius of 9, a dot at 395 also belongs to the second piece, which accepts dots
  // from 391.
  return Array.from({length: Math.ceil((width + RIGHT_PADDING) / pieceWidth)}, (_, index) => {
    const start = index * pieceWidth;
    const end = Math.min(start + pieceWidth, width + RIGHT_PADDING);
    return (
      <Svg
        key={start}
        width={end - start}
        height={height}
        viewBox={`${start} ${-TOP_PADDING} ${end - start} ${height}`}
      >
        {lines}
        {dots
          .filter(({cx}) => cx > start - graphStyle.dotRadius && cx < end + graphStyle.dotRadius)
          .map(({id, cx, cy, color}) => (
            <G key={id}>
              {/* The ring of a carried-over weight is transparent and would show the line behind it. */}
              {color !== Colors.Graph.dotOutline && (
                <Circle cx={cx} cy={cy} r={graphStyle.dotRadius} fill={Colors.Graph.dotCenter} />
              )}
              <Circle cx={cx} cy={cy} r={graphStyle.dotRadius} fill={color} />
              <Circle
                cx={cx}
                cy={cy}
                r={graphStyle.dotRadius - graphStyle.lineWidth / 2}
                fill={Colors.Graph.dotCenter}
              />
            </G>
          ))}
      </Svg>
    );
  });
}

interface SelectedDotProps {
  point: GraphPoint;
  /**
   * Compared by identity, so it has to be the object from the same list as the point. A copy would
   * lose the shift to the right.
   */
  first: GraphPoint | undefined;
  graphStyle: GraphStyle;
}

/** A separate view, so moving it doesn't redraw the graph. */
export function SelectedDot({point, first, graphStyle}: SelectedDotProps) {
  // For a point at (50, 55) that isn't the first, with a line width of 5 and a dot radius of 9,
  // the centre is (50, 53.75) and the radius 10.8. The view then moves to 39.2 and 53.75 + 20 -
  // 10.8 = 62.95.
  const {cx, cy} = getDotPosition(point, first, graphStyle);
  const radius = 1.2 * graphStyle.dotRadius;
  return (
    <View
      testID="selectedDot"
      style={{
        position: 'absolute',
        left: 0,
        top: 0,
        width: 2 * radius,
        height: 2 * radius,
        borderRadius: radius,
        backgroundColor: Colors.Graph.dotOutline,
        transform: [{translateX: cx - radius}, {translateY: cy + TOP_PADDING - radius}],
      }}
    />
  );
}

/**
 * Expects x relative to the whole graph and y relative to the top of the view, padding included.
 * Where dots overlap, the earlier point in the list wins.
 */
export const findPressedPoint = (
  points: readonly GraphPoint[],
  {x, y}: {x: number; y: number},
  graphStyle: GraphStyle,
): GraphPoint | undefined =>
  points.find(point => {
    const {cx, cy} = getDotPosition(point, points[0], graphStyle);
    return Math.hypot(cx - x, cy + TOP_PADDING - y) <= graphStyle.dotRadius + TOUCH_TOLERANCE;
  });
/**
 * Added to the dot's radius, so a dot of 9 reacts within 15 pixels of its centre.
 */
const TOUCH_TOLERANCE = 6;
