/*
 * Waits inside `act`, so that React updates made meanwhile are applied.
 */
import {act} from '@testing-library/react-native';

export const waitMs = (milliseconds: number) =>
  act(() => new Promise<void>(resolve => setTimeout(resolve, milliseconds)));
