/*
 * Declares the weight screens, their params and their headers for the app's navigator. The keys in
 * `RootParamList` have to match the `name` of the screens below, because `navigate` finds a screen
 * by this name.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import type {WeightGoalEditParams} from './edit/WeightGoalEditScreen';
import type {WeightLog} from './weightLogs';

/**
 * Extends React Navigation's global type, so that `navigate` checks names and params in the whole
 * app.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      WeightGoalEditScreen: WeightGoalEditParams | undefined;
      /** Pass a log to edit it. */
      CreateNewWeightMeasurementScreen: {weightLog?: WeightLog} | undefined;
      WeightGoalDetailsScreen: undefined;
    }
  }
}

/**
 * The screen's module is imported inside the callback. The type imports above don't load it
 * either, as they're erased.
 */
const getWeightGoalEditScreen = lazyScreen(
  async () => (await import('./edit/WeightGoalEditScreen')).WeightGoalEditScreen,
);
const getCreateNewWeightMeasurementScreen = lazyScreen(
  async () => (await import('./logging/CreateNewWeightMeasurementScreen')).CreateNewWeightMeasurementScreen,
);
const getWeightGoalDetailsScreen = lazyScreen(
  async () => (await import('./progress/WeightGoalDetailsScreen')).WeightGoalDetailsScreen,
);

/**
 * A hook instead of a component, because a navigator accepts just screens, groups and fragments as
 * its direct children.
 */
export function useWeightGoalScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'weight_goal'});
  return (
    <Stack.Group screenOptions={{headerVariant: 'secondary'}}>
      <Stack.Screen
        name="WeightGoalEditScreen"
        getComponent={getWeightGoalEditScreen}
        options={{title: '', presentation: 'modal', headerShadowVisible: false}}
      />
      <Stack.Screen
        name="CreateNewWeightMeasurementScreen"
        getComponent={getCreateNewWeightMeasurementScreen}
        options={{title: t('log_weight'), presentation: 'modal'}}
      />
      <Stack.Screen
        name="WeightGoalDetailsScreen"
        getComponent={getWeightGoalDetailsScreen}
        options={{title: t('weight_progress'), presentation: 'card'}}
      />
    </Stack.Group>
  );
}
