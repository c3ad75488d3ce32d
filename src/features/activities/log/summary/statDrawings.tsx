/*
 * Draws the icon for a named stat at a fixed size, from outlines defined here and two drawings
 * shared with tracking.
 */
import type {ComponentType} from 'react';

import {drawing, outlined} from '@/ui/icons/drawing';

import {CaloriesIcon, PaceIcon} from '../../tracking/drawings';

const DistanceIcon = drawing(
  24,
  outlined(
    'M6 21c-1.7-2-3-3.7-3-5a3 3 0 0 1 6 0c0 1.3-1.3 3-3 5zM18 9c-1.7-2-3-3.7-3-5a3 3 0 0 1 6 0c0 1.3-1.3 3-3 5z',
  ),
);

const DurationIcon = drawing(24, outlined('M12 4a9 9 0 1 0 0 18a9 9 0 0 0 0-18zM12 8.5v4.5l3 2M9.5 1.5h5'));

const IntensityIcon = drawing(24, outlined('M4.5 20v-4M9.5 20v-8M14.5 20v-12M19.5 20v-16'));

/**
 * With satisfies, the entries are checked to accept a size while the exact keys are kept, so an
 * unknown name doesn't compile.
 */
const icons = {
  distance: DistanceIcon,
  duration: DurationIcon,
  avgPace: PaceIcon,
  intensity: IntensityIcon,
  calorie: CaloriesIcon,
} satisfies Record<string, ComponentType<{size?: number}>>;

export function getElementIconByType(type: keyof typeof icons) {
  // Needs a capital letter, as JSX takes lower-case names for built-in elements.
  const Drawing = icons[type];
  return <Drawing size={20} />;
}
