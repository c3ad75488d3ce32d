import {impactAsync, ImpactFeedbackStyle} from 'expo-haptics';

import {IS_IOS} from '@/platform/target';

/** The light tap that a control answers a press with where phones do so. */
export function lightImpact() {
  if (IS_IOS) void impactAsync(ImpactFeedbackStyle.Light);
}
