/*
 * Supplies the icons of the summary's stat rows, all in one size: three are outlined here, and the
 * other two come from tracking.
 */
import type {ComponentType} from 'react';

import {createIcon, outlined} from '@/ui/icons/createIcon';

import {CaloriesIcon, PaceIcon} from '../../tracking/trackingIcons';

const DistanceIcon = createIcon(
  24,
  outlined(
    'M6.5 19h8a3.5 3.5 0 0 0 0-7h-5a3.5 3.5 0 0 1 0-7h8M2.5 19a2 2 0 1 0 4 0a2 2 0 1 0-4 0zM17.5 5a2 2 0 1 0 4 0a2 2 0 1 0-4 0z',
  ),
);

const DurationIcon = createIcon(24, outlined('M12 4a9 9 0 1 0 0 18a9 9 0 0 0 0-18zM12 8.5v4.5l3 2M9.5 1.5h5'));

const IntensityIcon = createIcon(24, outlined('M4.5 20v-4M9.5 20v-8M14.5 20v-12M19.5 20v-16'));

/**
 * The keys are the names that callers may ask for. A type annotation in place of satisfies would
 * widen them to string, and a misspelt name would fail only when rendered.
 */
const icons = {
  distance: DistanceIcon,
  duration: DurationIcon,
  avgPace: PaceIcon,
  intensity: IntensityIcon,
  calorie: CaloriesIcon,
} satisfies Record<string, ComponentType<{size?: number}>>;

export function getElementIconByType(type: keyof typeof icons) {
  // Held in a capitalised variable so that JSX renders it as a component.
  const Icon = icons[type];
  return <Icon size={20} />;
}
