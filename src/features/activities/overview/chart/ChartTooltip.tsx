import {StyleSheet, View} from 'react-native';

import {Text, YStack} from '@/ui';

const WIDTH = 160;

interface ChartTooltipProps {
  value: string;
  date: string;
  /** What it points at. */
  x: number;
  within: number;
}

/** One day in words, above its bar. */
export function ChartTooltip({value, date, x, within}: ChartTooltipProps) {
  const left = Math.min(Math.max(x - WIDTH / 2, 0), within - WIDTH);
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
