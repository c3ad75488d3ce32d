import {Easing} from 'react-native-reanimated';

/** Heights at which a sheet can stand, lowest first. */
export type SnapPoint = number | 'content';

export const SHEET_MOVE = {duration: 250, easing: Easing.out(Easing.cubic)};

/*
 * A sheet's position runs from -1, closed, over 0, the lowest snap point, to the last one, and takes any value between
 * while it moves. So it stays right when the sheet's content grows.
 */

export function snapHeights(snapPoints: readonly SnapPoint[], sheetHeight: number): number[] {
  'worklet';
  return snapPoints.map(point => (point === 'content' ? sheetHeight : Math.min(point, sheetHeight)));
}

/** How much of the sheet shows at a position. */
export function heightAt(position: number, heights: readonly number[]): number {
  'worklet';
  const below = Math.floor(position);
  const from = heights[below] ?? 0;
  const to = heights[below + 1] ?? from;
  return from + (to - from) * (position - below);
}

/** The position at which so much of the sheet shows. */
export function positionAt(height: number, heights: readonly number[]): number {
  'worklet';
  for (let index = 0; index < heights.length; index++) {
    const from = heights[index - 1] ?? 0;
    const to = heights[index] ?? from;
    if (height < to) return index - 1 + Math.max(0, height - from) / (to - from);
  }
  return heights.length - 1;
}

/** Where a sheet comes to rest when the finger lets go of it at a height, moving down so many points a second. */
export function restingPosition(
  height: number,
  velocity: number,
  heights: readonly number[],
  canClose: boolean,
): number {
  'worklet';
  const aim = height - velocity * 0.2;
  // A quarter of the way down is meant as closing.
  if (canClose && aim < (heights[0] ?? 0) * 0.75) return -1;
  let nearest = 0;
  for (let index = 1; index < heights.length; index++) {
    const distance = Math.abs((heights[index] ?? 0) - aim);
    if (distance < Math.abs((heights[nearest] ?? 0) - aim)) nearest = index;
  }
  return nearest;
}
