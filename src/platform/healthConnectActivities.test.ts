/*
 * Checks that exercise numbers become dotted or plain lowercase names, and that a number without a
 * known type becomes "unknown".
 */
import {ExerciseType} from 'react-native-health-connect';

import {getFitActivityName} from './healthConnectActivities';

it.each([
  [ExerciseType.RUNNING, 'running'],
  [ExerciseType.RUNNING_TREADMILL, 'running.treadmill'],
  [ExerciseType.FRISBEE_DISC, 'frisbee_disc'],
  [ExerciseType.SOCCER, 'football.soccer'],
  [999, 'unknown'],
])('names exercise %s "%s"', (type, name) => expect(getFitActivityName(type)).toBe(name));
