import {act} from '@testing-library/react-native';
import type {ComponentType} from 'react';

import {navigationRef} from '@/core/navigation';
import {StackNavigator} from '@/shared/navigation';

/** The app's stack without its route types, for routes that only exist in a test. */
export const createStack = StackNavigator as unknown as () => Record<
  'Navigator' | 'Screen',
  ComponentType<Record<string, unknown>>
>;

export const openRoute = (name: string, params?: object) =>
  act(() => navigationRef.navigate(...([name, params] as never)));

/** The names of the open routes, from bottom to top. */
export const getOpenRoutes = () =>
  navigationRef
    .getRootState()
    ?.routes.at(-1)
    ?.state?.routes.map(({name}) => name);
