/*
 * Covers the lower-case default, names that differ from it, and the fallback for a number without
 * an exercise type.
 */
import {ExerciseType} from 'react-native-health-connect';

import {getFitActivityName} from './getFitActivityName';

it.each([
  [ExerciseType.RUNNING, 'running'],
  [ExerciseType.RUNNING_TREADMILL, 'running.treadmill'],
  [ExerciseType.FRISBEE_DISC, 'frisbee_disc'],
  [ExerciseType.SOCCER, 'football.soccer'],
  [999, 'unknown'],
])('maps exercise type %s to "%s"', (type, name) => expect(getFitActivityName(type)).toBe(name));
