import {ActivityType} from '@/api/schemaTypes.generated';
import type {Translate} from '@/i18n';

import {isSupersetOrCircuit, type WorkoutSessionSet} from '../workoutSet';

/** Supersets and circuits may have their own name. Videos need no label. `t` has the key prefix "workouts". */
export function getActivityTypeText(set: Pick<WorkoutSessionSet, 'type' | 'name'>, t: Translate) {
  if (set.type === ActivityType.Video) return '';
  return (isSupersetOrCircuit(set) && set.name) || t(`activity.type_.${set.type}`);
}

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

/** "1 min, 30 sec". `t` has the key prefix "workouts". */
export function formatTime(milliseconds: number, t: Translate) {
  const hours = Math.floor(milliseconds / HOUR);
  const parts = [
    milliseconds >= HOUR && `${hours} ${t('activity.data_unit.hour', {count: hours})}`,
    milliseconds >= MINUTE &&
      milliseconds % HOUR !== 0 &&
      `${Math.floor((milliseconds % HOUR) / MINUTE)} ${t('activity.data_unit.min')}`,
    milliseconds % MINUTE !== 0 && `${Math.floor((milliseconds % MINUTE) / SECOND)} ${t('activity.data_unit.sec')}`,
  ];
  return parts.filter(Boolean).join(', ');
}
