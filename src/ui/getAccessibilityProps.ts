import type {AccessibilityRole} from 'react-native';

import {i18n} from '@/i18n';

/** Screen reader labels used on many screens, translated under "controls". */
const accessibleNames = [
  'back',
  'Back snapshot',
  'cast',
  'close',
  'coach avatar',
  'delete shopping list',
  'download',
  'Front snapshot',
  'full screen',
  'Group cover photo',
  'hide password',
  'image',
  'info',
  'information',
  'map',
  'more menu',
  'mute',
  'play',
  'play video',
  'Press to change date',
  'progress',
  'reset',
  'schedule',
  'Show exercises in sessions overview sheet from bottom',
  'show password',
  'Side snapshot',
  'thumbnail for video',
  'upload progress picture',
  'workout cover photo',
] as const;

type AccessibleName = (typeof accessibleNames)[number];

const isAccessibleName = (label: string): label is AccessibleName =>
  (accessibleNames as readonly string[]).includes(label);

export const getAccessibleName = (name: AccessibleName) => i18n.t(`mobile:controls.${name}`);

/**
 * `label` is one of the names above, which is translated, or a text that already is. Without a label, the element is
 * not exposed as a single control.
 */
export const getAccessibilityProps = (role: AccessibilityRole, label?: string) => ({
  accessible: Boolean(label),
  accessibilityRole: role,
  'aria-label': label && isAccessibleName(label) ? getAccessibleName(label) : label,
});
