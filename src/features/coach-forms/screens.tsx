/*
 * Registers the select search screen as a modal without a header, and adds its params to React
 * Navigation's global types.
 */
import {type AppStack, lazyScreen} from '@/shared/navigation';

import type {SelectSearchParams} from './engine/CoachFormBuilderSelectSearchScreen';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      CoachFormBuilderSelectSearchScreen: SelectSearchParams;
    }
  }
}

/**
 * Created once, outside the hook, so that `getComponent` stays the same function between renders.
 */
const getSelectSearchScreen = lazyScreen(
  async () => (await import('./engine/CoachFormBuilderSelectSearchScreen')).CoachFormBuilderSelectSearchScreen,
);

/** Screens that any coach form can open. */
export const useCoachFormScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="CoachFormBuilderSelectSearchScreen"
    getComponent={getSelectSearchScreen}
    options={{headerShown: false, presentation: 'modal'}}
  />
);
