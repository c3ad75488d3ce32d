import {act} from '@testing-library/react-native';
import type {ComponentType} from 'react';

import {navigationRef} from '@/core/navigation';
import {StackNavigator} from '@/shared/navigation';

/** The app's stack for a test's own routes, which the app's types don't know. */
export const createStack = StackNavigator as unknown as () => Record<
  'Navigator' | 'Screen',
  ComponentType<Record<string, unknown>>
>;

/** Leads to one of them. */
export const openRoute = (name: string, params?: object) =>
  act(() => navigationRef.navigate(...([name, params] as never)));

/** The names of the routes that lie on each other in it, the first one below. */
export const getOpenRoutes = () =>
  navigationRef
    .getRootState()
    ?.routes.at(-1)
    ?.state?.routes.map(({name}) => name);
