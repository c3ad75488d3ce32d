import {impactAsync, ImpactFeedbackStyle} from 'expo-haptics';

import {IS_IOS} from '@/platform/target';

/** Haptic feedback for controls. Only iOS has it by convention. */
export function lightImpact() {
  if (IS_IOS) void impactAsync(ImpactFeedbackStyle.Light);
}
