/*
 * Checks the sheet's arithmetic with plain numbers: limiting snap points, converting between
 * position and height, and choosing where a drag ends.
 */
import {heightAt, positionAt, restingPosition, snapHeights} from './sheetPositions';

it('limits snap points to the height of the content', () => {
  expect(snapHeights([165, 'content'], 400)).toEqual([165, 400]);
  expect(snapHeights([165, 'content'], 120)).toEqual([120, 120]);
});

it.each([
  [-1, 0],
  [-0.5, 50],
  [0, 100],
  [0.25, 150],
  [1, 300],
])('maps position %d to height %d and back with snap points at 100 and 300', (position, height) => {
  expect(heightAt(position, [100, 300])).toBe(height);
  expect(positionAt(height, [100, 300])).toBe(position);
});

// Equal snap points leave no distance to divide by, so the last index has to win.
it('uses the last snap point if the sheet is pulled beyond it or all snap points are equal', () => {
  expect(positionAt(500, [100, 300])).toBe(1);
  expect(positionAt(120, [120, 120])).toBe(1);
});

// The speed shifts the aim by a fifth: 280 - 1300 × 0.2 = 20, which is below 75 and closes the
// sheet.
it.each([
  ['a short pull down', 280, 0, true, 1],
  ['a flick down', 280, 600, true, 0],
  ['a hard flick down', 280, 1300, true, -1],
  ['a hard flick down if it can’t be closed', 280, 1300, false, 0],
  ['pulling it down by less than a quarter', 80, 0, true, 0],
  ['pulling it down by more than a quarter', 70, 0, true, -1],
  ['a flick up', 120, -800, true, 1],
])('snaps to the right position after %s', (_, height, velocity, canClose, position) => {
  expect(restingPosition(height, velocity, [100, 300], canClose)).toBe(position);
});
