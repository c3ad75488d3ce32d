/*
 * Draws one bar and one letter per day as SVG, scaled to the highest count or `MIN_TOP`, whichever
 * is larger. It holds no state and lets touches pass to what is around it.
 */
import Svg, {Rect, Text as SvgText} from 'react-native-svg';

interface ChartDay {
  yValue: number;
  /** Short weekday name. Only its first letter is displayed. */
  xLabel: string;
  barColor: string;
  xLabelColor: string;
}

interface StepsWidgetBarChartProps {
  chartHeight: number;
  chartWidth: number;
  chartData: ChartDay[];
}

const BAR_WIDTH = 8;
const SIDE_PADDING = 12;
const LABEL_HEIGHT = 18;
const LABEL_SIZE = 12;
/**
 * Keeps a quiet week from looking busy: if 50 steps are the highest count, that bar takes only
 * half the height.
 */
const MIN_TOP = 100;

/** Days with few steps still get a minimal bar. */
export function StepsWidgetBarChart({chartHeight, chartWidth, chartData}: StepsWidgetBarChartProps) {
  const top = Math.max(MIN_TOP, ...chartData.map(({yValue}) => yValue));
  const floor = top / 100;
  const base = chartHeight - LABEL_HEIGHT;
  // The distance between bar centres. A width of 204 and seven days give (204 - 24) / 6 = 30.
  const gap = (chartWidth - 2 * SIDE_PADDING) / (chartData.length - 1);
  return (
    <Svg width={chartWidth} height={chartHeight} pointerEvents="none">
      {chartData.map(({yValue, xLabel, barColor, xLabelColor}, index) => {
        const x = SIDE_PADDING + index * gap;
        // With a top of 10000, the floor is 100: a day without steps gets 1% of `base`, and one
        // with 5000 steps gets half of it.
        const height = (Math.max(yValue, floor) / top) * base;
        return [
          <Rect
            key={`bar ${index}`}
            testID="dayBar"
            x={x - BAR_WIDTH / 2}
            y={base - height}
            width={BAR_WIDTH}
            height={height}
            rx={yValue > floor ? Math.min(BAR_WIDTH, height) / 2 : 0}
            fill={barColor}
          />,
          <SvgText
            key={`label ${index}`}
            x={x}
            y={chartHeight - 2}
            textAnchor="middle"
            fontFamily="Inter-Regular"
            fontSize={LABEL_SIZE}
            fill={xLabelColor}
          >
            {xLabel.charAt(0).toUpperCase()}
          </SvgText>,
        ];
      })}
    </Svg>
  );
}
