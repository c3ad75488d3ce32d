import {
  createNavigatorFactory,
  type ParamListBase,
  type StackActionHelpers,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  type TypedNavigator,
  useNavigationBuilder,
} from '@react-navigation/native';
import {
  type NativeStackNavigationEventMap,
  type NativeStackNavigationProp,
  type NativeStackNavigatorProps,
  NativeStackView,
} from '@react-navigation/native-stack';
import {type ReactNode, useLayoutEffect, useRef} from 'react';

import {ScreenBoundary} from '@/shared/errors';
import {ignoreDoublePress, Toast} from '@/ui';

import {getHeaderOptions, type StackScreenOptions} from './headerOptions';

/** Ignores double taps and hides old success toasts when another screen appears. */
function useScreenChange({routes, index}: StackNavigationState<ParamListBase>) {
  const top = routes[index]?.key;
  const before = useRef({top, routes});
  // A layout effect runs before the browser handles the next tap.
  useLayoutEffect(() => {
    const last = before.current;
    before.current = {top, routes};
    if (top === last.top) return;
    // The second tap of a double tap would hit the new screen.
    ignoreDoublePress();
    if (!last.routes.some(({key}) => key === top)) Toast.hideEarlierSuccesses();
  }, [top, routes]);
}

interface ScreenLayoutProps {
  route: {name: string};
  children: ReactNode;
}

const screenLayout = ({route, children}: ScreenLayoutProps) => (
  <ScreenBoundary module={route.name}>{children}</ScreenBoundary>
);

interface StackNavigatorViewProps extends Pick<NativeStackNavigatorProps, 'children' | 'initialRouteName'> {
  screenOptions?: StackScreenOptions;
}

/** A native stack that supports `headerVariant`. */
function StackNavigatorView({children, initialRouteName, screenOptions, ...viewProps}: StackNavigatorViewProps) {
  const {state, describe, descriptors, navigation, render} = useNavigationBuilder<
    StackNavigationState<ParamListBase>,
    StackRouterOptions,
    StackActionHelpers<ParamListBase>,
    StackScreenOptions,
    NativeStackNavigationEventMap
  >(StackRouter, {children, initialRouteName, screenOptions, screenLayout});

  useScreenChange(state);

  const withHeader = (descriptor: (typeof descriptors)[string]) => ({
    ...descriptor,
    options: {...getHeaderOptions(descriptor.options, navigation), ...descriptor.options},
  });

  return render(
    <NativeStackView
      {...viewProps}
      state={state}
      navigation={navigation}
      descriptors={Object.fromEntries(
        Object.entries(descriptors).map(([key, descriptor]) => [key, withHeader(descriptor)]),
      )}
      describe={(route, isPlaceholder) => withHeader(describe(route, isPlaceholder))}
    />,
  );
}

/** All routes with their parameters. Features add theirs by declaration merging on `RootParamList`. */
export type AppRoutes = {[Name in keyof ReactNavigation.RootParamList]: ReactNavigation.RootParamList[Name]};

interface AppStackTypes {
  ParamList: AppRoutes;
  NavigatorID: undefined;
  State: StackNavigationState<AppRoutes>;
  ScreenOptions: StackScreenOptions;
  EventMap: NativeStackNavigationEventMap;
  NavigationList: {[Name in keyof AppRoutes]: NativeStackNavigationProp<AppRoutes, Name>};
  Navigator: typeof StackNavigatorView;
}

/** Passed to the function with which each feature registers its screens. */
export type AppStack = TypedNavigator<AppStackTypes, undefined>;

/** Call it once per navigator, outside the component. */
export const StackNavigator = (): AppStack => createNavigatorFactory(StackNavigatorView)() as unknown as AppStack;
