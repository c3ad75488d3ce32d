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

/** What a press or a message was about goes with its screen. */
function useScreenChange({routes, index}: StackNavigationState<ParamListBase>) {
  const top = routes[index]?.key;
  const before = useRef({top, routes});
  // Before the browser hears of the next press.
  useLayoutEffect(() => {
    const last = before.current;
    before.current = {top, routes};
    if (top === last.top) return;
    // Whether it has closed or opened one: something else lies under the finger now.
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

/** The library's stack, with each screen's header variant turned into header options before the screen is drawn. */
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

/** Every route of the app with its parameters. A feature adds its own by declaration merging on `RootParamList`. */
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

/** What a feature's registration hook gets to register its screens with. */
export type AppStack = TypedNavigator<AppStackTypes, undefined>;

/** Makes a stack. A navigator calls it once, outside its component. */
export const StackNavigator = (): AppStack => createNavigatorFactory(StackNavigatorView)() as unknown as AppStack;
