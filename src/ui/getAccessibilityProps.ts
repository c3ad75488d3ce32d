import type {AccessibilityRole} from 'react-native';

import {i18n} from '@/i18n';

/** What screen readers say of controls and pictures that stand on many screens, translated under "controls". */
const spokenNames = [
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

type SpokenName = (typeof spokenNames)[number];

const isSpokenName = (label: string): label is SpokenName => (spokenNames as readonly string[]).includes(label);

export const getAccessibleName = (name: SpokenName) => i18n.t(`mobile:controls.${name}`);

/**
 * What a screen reader says of a control: one of the names above, in the user's language, or a text of the screen's own.
 * Without a label the control isn't one element of its own.
 */
export const getAccessibilityProps = (role: AccessibilityRole, label?: string) => ({
  accessible: Boolean(label),
  accessibilityRole: role,
  'aria-label': label && isSpokenName(label) ? getAccessibleName(label) : label,
});
