import {act} from '@testing-library/react-native';

/** Lets that much time go by, with all that happens in it. */
export const waitMs = (milliseconds: number) =>
  act(() => new Promise<void>(resolve => setTimeout(resolve, milliseconds)));
