/*
 * Fills its parent with the activity's picture, under a gradient that darkens towards the bottom.
 */
import {transparentize} from 'color2k';
import {LinearGradient} from 'expo-linear-gradient';
import {StyleSheet} from 'react-native';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {Image} from '@/ui';

import {useActivityImage} from './activityImages';

/**
 * The second argument is the opacity taken away: 0.95 leaves black at 5 percent, 0.65 leaves it at
 * 35 percent.
 */
const shade = [
  transparentize('black', 0.95),
  transparentize('black', 0.9),
  transparentize('black', 0.8),
  transparentize('black', 0.65),
] as const;

/**
 * Without a type, the picture is the custom one and has no alternative text.
 */
export function ActivityTrackerHeaderImage({type}: {type: TrackingActivityType | null}) {
  return (
    <>
      <Image
        source={useActivityImage(type)}
        alt={type ?? undefined}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient colors={shade} style={StyleSheet.absoluteFill} />
    </>
  );
}
