import {area, curveStepAfter, line} from 'd3-shape';
import {View} from 'react-native';
import Svg, {Circle, G, Line, Path} from 'react-native-svg';

import {Colors} from '@/ui/messenger';

import {hasOwnWeight, type MeasurementRecord} from '../progressRecord';
import type {getGraphCoordinates, GraphPoint} from './graphCoordinates';

type Coordinates = ReturnType<typeof getGraphCoordinates>;

/** Above the highest point, for its dot. */
const TOP = 20;
/** Beside the last point, for its dot. */
const RIGHT = 12;

/** The fewer months share the width, the bolder. */
export function getGraphStyle({isOverview, months}: {isOverview: boolean; months: number}) {
  const within = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);
  return isOverview
    ? {lineWidth: within(30 / months, 3, 8), dotRadius: within(40 / months, 4, 9)}
    : {lineWidth: 5, dotRadius: 9};
}

type Look = ReturnType<typeof getGraphStyle>;

/** The first dot stands a little aside, or the edge would cut it. */
const toDot = (point: GraphPoint, first: GraphPoint | undefined, {lineWidth, dotRadius}: Look) => ({
  cx: point === first ? point.x + dotRadius : point.x,
  cy: point.y - lineWidth / 4,
});

interface Drawing {
  coordinates: Coordinates;
  measurementHistory: readonly MeasurementRecord[];
  width: number;
  height: number;
  /** Android draws no picture that is many screens wide: it is cut into pieces. */
  pieceWidth: number;
  look: Look;
}

/** All of the graph but the selected dot, so that it is drawn once. Nothing, if there is no weight. */
export function renderSvg({coordinates, measurementHistory, width, height, pieceWidth, look}: Drawing) {
  const {metricsCoords, calorieCoords, goalPoint} = coordinates;
  const first = metricsCoords[0];
  const last = metricsCoords.at(-1);
  const today = calorieCoords.at(-1);
  if (!first || !last) return null;

  const toX = ({x}: GraphPoint) => x;
  const toY = ({y}: GraphPoint) => y;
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
        d={line<GraphPoint>(point => toDot(point, first, look).cx, toY)(metricsCoords) ?? ''}
        fill="none"
        stroke={Colors.Graph.weightLine}
        strokeWidth={look.lineWidth}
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
  const weighedIn = new Set(measurementHistory.filter(hasOwnWeight).map(({id}) => id));
  const dots = metricsCoords.map(point => ({
    ...toDot(point, first, look),
    id: point.measurementId,
    color: weighedIn.has(point.measurementId) ? Colors.Graph.dotOutline : Colors.Graph.dotOutlineInactive,
  }));

  return Array.from({length: Math.ceil((width + RIGHT) / pieceWidth)}, (_, index) => {
    const start = index * pieceWidth;
    const end = Math.min(start + pieceWidth, width + RIGHT);
    return (
      <Svg key={start} width={end - start} height={height} viewBox={`${start} ${-TOP} ${end - start} ${height}`}>
        {lines}
        {dots
          .filter(({cx}) => cx > start - look.dotRadius && cx < end + look.dotRadius)
          .map(({id, cx, cy, color}) => (
            <G key={id}>
              {/* The pale ring of a carried weight would let the line through. */}
              {color !== Colors.Graph.dotOutline && (
                <Circle cx={cx} cy={cy} r={look.dotRadius} fill={Colors.Graph.dotCenter} />
              )}
              <Circle cx={cx} cy={cy} r={look.dotRadius} fill={color} />
              <Circle cx={cx} cy={cy} r={look.dotRadius - look.lineWidth / 2} fill={Colors.Graph.dotCenter} />
            </G>
          ))}
      </Svg>
    );
  });
}

interface SelectedDotProps {
  point: GraphPoint;
  first: GraphPoint | undefined;
  look: Look;
}

/** Lies over the drawing, which needn't be drawn anew when it moves. */
export function SelectedDot({point, first, look}: SelectedDotProps) {
  const {cx, cy} = toDot(point, first, look);
  const radius = 1.2 * look.dotRadius;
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
        transform: [{translateX: cx - radius}, {translateY: cy + TOP - radius}],
      }}
    />
  );
}

/** The point whose dot lies under a finger. */
export const findPressedPoint = (
  points: readonly GraphPoint[],
  {x, y}: {x: number; y: number},
  look: Look,
): GraphPoint | undefined =>
  points.find(point => {
    const {cx, cy} = toDot(point, points[0], look);
    return Math.hypot(cx - x, cy + TOP - y) <= look.dotRadius + FINGER;
  });
const FINGER = 6;
