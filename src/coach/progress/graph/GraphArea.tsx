/*
 * Places the graph above a switch between all time and one month. For all time, the scrollable
 * monthly graph lies underneath and the overview covers it without taking touches, so a drag
 * reaches the monthly graph directly. That graph reports the start of the drag through onDrag, and
 * once the parent passes isDragging back, the cover fades out to reveal it. When the drag ends,
 * the cover fades in again.
 */
import {memo, type ReactNode, useCallback, useEffect, useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withDelay, withTiming} from 'react-native-reanimated';

import {useMessengerTranslation} from '@/i18n';
import {Button, XStack, YStack} from '@/ui';
import {getSelectedProps} from '@/ui/controls/getSelectedProps';
import {Palette, Spacing} from '@/ui/messenger';

import type {MeasurementRecord} from '../progressRecord';
import type {useClientProgress} from '../useClientProgress';
import {ClientProgressGraph, GRAPH_GAP, GRAPH_WEIGHT_LABELS_WIDTH} from './ClientProgressGraph';

const GRAPH_HEIGHT = 140;

interface GraphAreaProps {
  progress: ReturnType<typeof useClientProgress>;
  measurement: MeasurementRecord;
  lockTabs: (isLocked: boolean) => void;
  isDragging: boolean;
  onDrag: (isDragging: boolean) => void;
}

export function GraphArea({progress, measurement, lockTabs, isDragging, onDrag}: GraphAreaProps) {
  const {width} = useWindowDimensions();
  // Starts with the overview. The value is also the key of the monthly graph, so a switch mounts
  // that graph anew and its initial offset is taken from the current selection.
  const [isOverview, setIsOverview] = useState(true);
  // These callbacks keep their identity as long as onDrag does, which lets the memoized graph skip
  // renders.
  const startDragging = useCallback(() => onDrag(true), [onDrag]);
  const stopDragging = useCallback(() => onDrag(false), [onDrag]);
  const changePeriod = useCallback(
    (toOverview: boolean) => {
      setIsOverview(toOverview);
      // A graph that unmounts while scrolling doesn't report the end.
      onDrag(false);
    },
    [onDrag],
  );

  // Shared by both graphs, so that they have the same data, height and visible width. The width is
  // what remains of the window after the side padding, the weight labels and the gap.
  const graph = {
    ...progress.record,
    setMeasurementByPoint: progress.setMeasurementByPoint,
    measurement,
    lockTabs,
    height: GRAPH_HEIGHT,
    widthUnit: width - 2 * Spacing.medium - GRAPH_WEIGHT_LABELS_WIDTH - GRAPH_GAP,
  };
  return (
    <YStack px="$16" gap="$8">
      {/* Hidden from screen readers: the arrows and the values above offer the same. */}
      <View aria-hidden importantForAccessibility="no-hide-descendants">
        <ClientProgressGraph
          key={String(isOverview)}
          {...graph}
          areDotsPressable={!isOverview}
          onStartScroll={startDragging}
          onEndScroll={stopDragging}
        />
        {isOverview && (
          <Cover isHidden={isDragging}>
            <ClientProgressGraph {...graph} isOverview />
          </Cover>
        )}
      </View>
      <PeriodToggle isOverview={isOverview} onChange={changePeriod} />
    </YStack>
  );
}

interface PeriodToggleProps {
  isOverview: boolean;
  onChange: (isOverview: boolean) => void;
}

/**
 * Exactly one button is marked as selected, as each compares its own value with isOverview.
 */
const PeriodToggle = memo(function PeriodToggle({isOverview, onChange}: PeriodToggleProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'status'});
  const choice = (text: string, value: boolean) => (
    <Button
      fill
      size="md"
      text={text}
      colorVariant={value === isOverview ? 'primary' : 'secondary'}
      onPress={() => onChange(value)}
      {...getSelectedProps(value === isOverview)}
    />
  );
  return (
    <XStack gap="$8">
      {choice(t('all_time'), true)}
      {choice(t('month'), false)}
    </XStack>
  );
});

const FADE_DELAY_MS = 200;

/** Covers the monthly graph but lets touches through, and fades out while the user drags. */
function Cover({isHidden, children}: {isHidden: boolean; children: ReactNode}) {
  // Starts opaque, so the overview is visible from the first frame.
  const opacity = useSharedValue(1);
  useEffect(() => {
    // A new animation replaces a delayed one, so a short touch doesn't cause a fade.
    opacity.set(withDelay(FADE_DELAY_MS, withTiming(isHidden ? 0 : 1, {duration: 300})));
  }, [isHidden, opacity]);
  const fadeStyle = useAnimatedStyle(() => ({opacity: opacity.get()}));
  return (
    <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.cover, fadeStyle]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({cover: {backgroundColor: Palette.white}});
