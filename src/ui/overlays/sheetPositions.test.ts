import {heightAt, positionAt, restingPosition, snapHeights} from './sheetPositions';

it('never stands higher than its content', () => {
  expect(snapHeights([165, 'content'], 400)).toEqual([165, 400]);
  expect(snapHeights([165, 'content'], 120)).toEqual([120, 120]);
});

it.each([
  [-1, 0],
  [-0.5, 50],
  [0, 100],
  [0.25, 150],
  [1, 300],
])('shows, at position %d, %d points of a sheet with points at 100 and 300', (position, height) => {
  expect(heightAt(position, [100, 300])).toBe(height);
  expect(positionAt(height, [100, 300])).toBe(position);
});

it('stands at its last point when it is pulled beyond it, or when all points are one', () => {
  expect(positionAt(500, [100, 300])).toBe(1);
  expect(positionAt(120, [120, 120])).toBe(1);
});

it.each([
  ['a short pull down', 280, 0, true, 1],
  ['a flick down', 280, 600, true, 0],
  ['a hard flick down', 280, 1300, true, -1],
  ['a hard flick on a sheet that stays', 280, 1300, false, 0],
  ['less than a quarter pulled away', 80, 0, true, 0],
  ['more than a quarter pulled away', 70, 0, true, -1],
  ['a flick up', 120, -800, true, 1],
])('comes to rest after %s', (_, height, velocity, canClose, position) => {
  expect(restingPosition(height, velocity, [100, 300], canClose)).toBe(position);
});
