/*
 * Shows the value and date of the selected day in a bubble above the chart, centred over the bar
 * where the edges allow it.
 */
import {StyleSheet, View} from 'react-native';

import {Text, YStack} from '@/ui';

/**
 * Fixed, so that the position can be computed without measuring the text. The bubble itself may be
 * narrower and is centred within it.
 */
const WIDTH = 160;

interface ChartTooltipProps {
  value: string;
  date: string;
  x: number;
  chartWidth: number;
}

export function ChartTooltip({value, date, x, chartWidth}: ChartTooltipProps) {
  // Keeps the box inside the chart. In a chart 378 wide, a bar at 60 gives -20 and so 0, and one
  // at 324 gives 244 and so 218.
  const left = Math.min(Math.max(x - WIDTH / 2, 0), chartWidth - WIDTH);
  return (
    <View pointerEvents="none" style={[styles.tooltip, {left}]}>
      <YStack bg="$dataVisSecondary" br="$4" px="$12" py="$4" ai="center">
        <Text variant="subtitle1Bold" fontSize={14} numberOfLines={1} maxFontSizeMultiplier={1.2}>
          {value}
        </Text>
        <Text variant="caption1" numberOfLines={1} maxFontSizeMultiplier={1.2}>
          {date}
        </Text>
      </YStack>
    </View>
  );
}

const styles = StyleSheet.create({tooltip: {position: 'absolute', top: 4, width: WIDTH, alignItems: 'center'}});
