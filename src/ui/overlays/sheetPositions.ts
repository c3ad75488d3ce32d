import {Easing} from 'react-native-reanimated';

/** A height at which the sheet can rest, in ascending order. */
export type SnapPoint = number | 'content';

export const SHEET_ANIMATION = {duration: 250, easing: Easing.out(Easing.cubic)};

/*
 * A sheet's position is -1 when closed, 0 at the lowest snap point, 1 at the next, and fractional while moving. Unlike
 * a height, it stays valid when the content grows.
 */

export function snapHeights(snapPoints: readonly SnapPoint[], sheetHeight: number): number[] {
  'worklet';
  return snapPoints.map(point => (point === 'content' ? sheetHeight : Math.min(point, sheetHeight)));
}

/** The visible height at a position. */
export function heightAt(position: number, heights: readonly number[]): number {
  'worklet';
  const below = Math.floor(position);
  const from = heights[below] ?? 0;
  const to = heights[below + 1] ?? from;
  return from + (to - from) * (position - below);
}

/** The inverse of `heightAt`. */
export function positionAt(height: number, heights: readonly number[]): number {
  'worklet';
  for (let index = 0; index < heights.length; index++) {
    const from = heights[index - 1] ?? 0;
    const to = heights[index] ?? from;
    if (height < to) return index - 1 + Math.max(0, height - from) / (to - from);
  }
  return heights.length - 1;
}

/** The snap point to move to after a drag. `velocity` is in points per second, positive for downwards. */
export function restingPosition(
  height: number,
  velocity: number,
  heights: readonly number[],
  canClose: boolean,
): number {
  'worklet';
  const aim = height - velocity * 0.2;
  // Pulling it down by a quarter closes the sheet.
  if (canClose && aim < (heights[0] ?? 0) * 0.75) return -1;
  let nearest = 0;
  for (let index = 1; index < heights.length; index++) {
    const distance = Math.abs((heights[index] ?? 0) - aim);
    if (distance < Math.abs((heights[nearest] ?? 0) - aim)) nearest = index;
  }
  return nearest;
}
