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
  isDragged: boolean;
  onDrag: (isDragged: boolean) => void;
}

/** The weight's course: all of it, or month by month. */
export function GraphArea({progress, measurement, lockTabs, isDragged, onDrag}: GraphAreaProps) {
  const {width} = useWindowDimensions();
  const [isOverview, setIsOverview] = useState(true);
  const startDragging = useCallback(() => onDrag(true), [onDrag]);
  const stopDragging = useCallback(() => onDrag(false), [onDrag]);
  const changePeriod = useCallback(
    (toOverview: boolean) => {
      setIsOverview(toOverview);
      // A graph that goes while it still moves reports no end.
      onDrag(false);
    },
    [onDrag],
  );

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
      {/* The arrows above lead to the same check-ins, and the figures say what the lines show. */}
      <View aria-hidden importantForAccessibility="no-hide-descendants">
        <ClientProgressGraph
          key={String(isOverview)}
          {...graph}
          areDotsPressable={!isOverview}
          onStartScroll={startDragging}
          onEndScroll={stopDragging}
        />
        {isOverview && (
          <Cover isAway={isDragged}>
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

const FADES_AFTER_MS = 200;

/** Lies over the months and lets every touch through to them. While they are dragged it gives them free. */
function Cover({isAway, children}: {isAway: boolean; children: ReactNode}) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    // A later change takes the place of one that still waits: a short touch shows nothing.
    opacity.set(withDelay(FADES_AFTER_MS, withTiming(isAway ? 0 : 1, {duration: 300})));
  }, [isAway, opacity]);
  const fadeStyle = useAnimatedStyle(() => ({opacity: opacity.get()}));
  return (
    <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.cover, fadeStyle]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({cover: {backgroundColor: Palette.white}});
