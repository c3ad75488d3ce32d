/*
 * Shows the rest time that follows a set, with a timer icon, or nothing when there is no time
 * text. The time text and the translated activity type are joined first and then adapted together
 * for use in mid-sentence.
 */
import {ActivityType} from '@/api/schemaTypes.generated';
import {toMidSentence, useLocale, useMobileTranslation} from '@/i18n';
import {Icon, Text, XStack} from '@/ui';
import type {IconProps} from '@/ui/icons/Icon';
import type {SpaceToken} from '@/ui/theme/tokens';

import {useTrainingExerciseTimeText} from '../model/exerciseTexts';

/**
 * Keys below the `workouts` prefix. A type that isn't listed falls back to `exercise` when
 * rendered.
 */
const typeTexts = {
  [ActivityType.Video]: 'activity.type_.video',
  [ActivityType.Circuit]: 'activity.type_.circuit_set',
  [ActivityType.Superset]: 'activity.type_.superset',
  [ActivityType.Straight]: 'exercise',
  [ActivityType.Dropset]: 'exercise',
} as const;

interface RestTimeAfterSessionSetSectionProps {
  /** A planned or logged set, or a slide, whose `restTime` belongs to its exercise. Times are in milliseconds. */
  set: {type: ActivityType; restTime?: number | null; restTimeAfterFormat?: number | null};
  px?: SpaceToken | number;
  color?: Extract<IconProps['color'], `$${string}`>;
}

/** "1 min, 30 sec rest after superset" */
export function RestTimeAfterSessionSetSection({
  set: {type, restTime, restTimeAfterFormat},
  px = '$8',
  color = '$textSecondary',
}: RestTimeAfterSessionSetSectionProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const locale = useLocale();
  // Only null or undefined falls back to `restTime`: with a `restTimeAfterFormat` of 0 and a
  // `restTime` of 60,000, the hook gets 0.
  const timeText = useTrainingExerciseTimeText(restTimeAfterFormat ?? restTime, 'after');
  if (!timeText) return null;
  return (
    <XStack ai="center" gap="$4" px={px}>
      <Icon name="TimerIcon" color={color} size="$16" />
      <Text variant="caption1" color={color} flexShrink={1}>
        {toMidSentence(`${timeText} ${t(typeTexts[type] ?? 'exercise')}`, locale)}
      </Text>
    </XStack>
  );
}
