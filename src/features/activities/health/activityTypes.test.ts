/*
 * Checks how activity names from the phone map to the app's types, and that both functions agree
 * on each name. Matching is exact apart from the listed spellings: 'RUNNING' and a trailing space
 * fail. 'constructor' guards against finding a property that plain objects inherit.
 */
import {getSupportedActivityType, isSupportedActivityType} from './activityTypes';

it.each([
  ['Running', 'running'],
  ['running.treadmill', 'running'],
  ['Hockey', 'iceHockey'],
  ['hockey', 'iceHockey'],
  ['golf', 'golfing'],
  ['football.soccer', 'soccer'],
  ['TaiChi', 'martialArts'],
  ['zumba', 'dancing'],
  ['rowing.machine', 'rowing'],
  ['skiing.cross_country', 'skiing'],
  ['kettlebell_training', 'strengthTraining'],
  ['RUNNING', undefined],
  ['running ', undefined],
  ['still', undefined],
  ['constructor', undefined],
])('maps "%s" to %s', (name, type) => {
  expect(getSupportedActivityType(name)).toBe(type);
  expect(isSupportedActivityType(name)).toBe(type !== undefined);
});
