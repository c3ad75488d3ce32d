/*
 * Draws the icon of an activity type, centred in a round badge of 40 by default; a null type is
 * passed on to the icon lookup too.
 */
import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {getActivityIconName} from '@/shared/tracking/activityIcons';
import {Circle, Icon} from '@/ui';

interface ActivityIconProps {
  activityType: TrackingActivityType | null;
  size?: number;
}

export const ActivityIcon = ({activityType, size = 40}: ActivityIconProps) => (
  <Circle size={size} bg="$surfaceTertiary">
    <Icon name={getActivityIconName(activityType)} />
  </Circle>
);
