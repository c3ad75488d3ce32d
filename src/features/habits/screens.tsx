/*
 * Declares the params of the habit screens and registers the screens in a navigator that the
 * caller provides. Their code is imported dynamically through lazyScreen, so loading this module
 * doesn't load them.
 */
import {useMobileTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import type {TinyHabit} from './habitQueries';

/**
 * Adds to React Navigation's global param list, so the names here must match those of the
 * registered screens.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TinyHabitsDetailsScreen: {
        tinyHabitId: string;
        /** Start of the displayed day. */
        selectedDate: Date;
        /** They mark the habit as completed or not completed on that day, and resolve after the response. */
        onCreateTinyHabitProgress: (tinyHabit: TinyHabit) => Promise<unknown>;
        onDeleteTinyHabitProgress: (tinyHabit: TinyHabit) => Promise<unknown>;
      };
      TinyHabitsCreateScreen:
        | {
            /** Runs after the habit is created, and must close the screen. */
            onComplete?: () => void;
          }
        | undefined;
      /**
       * The edit screen fills its form from this object and doesn't query the habit.
       */
      TinyHabitsEditScreen: {tinyHabit: TinyHabit};
    }
  }
}

/**
 * The getters are created once, outside the hook, so they stay the same between renders.
 */
const getTinyHabitsDetailsScreen = lazyScreen(
  async () => (await import('./details/TinyHabitsDetailsScreen')).TinyHabitsDetailsScreen,
);
const getTinyHabitsCreateScreen = lazyScreen(
  async () => (await import('./creation/TinyHabitsCreateScreen')).TinyHabitsCreateScreen,
);
const getTinyHabitsEditScreen = lazyScreen(
  async () => (await import('./details/TinyHabitsEditScreen')).TinyHabitsEditScreen,
);

/**
 * This must be called as a function among the navigator's children. React Navigation accepts
 * screens in a fragment, but not in a component of one's own. It's a hook because the edit
 * screen's title is translated.
 */
export function useHabitsScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'habits'});
  return (
    <>
      <Stack.Screen
        name="TinyHabitsDetailsScreen"
        getComponent={getTinyHabitsDetailsScreen}
        options={{title: '', headerVariant: 'secondary', presentation: 'card', headerShadowVisible: false}}
      />
      <Stack.Screen
        name="TinyHabitsCreateScreen"
        getComponent={getTinyHabitsCreateScreen}
        options={{title: '', headerVariant: 'secondary', presentation: 'modal', headerShadowVisible: false}}
      />
      <Stack.Screen
        name="TinyHabitsEditScreen"
        getComponent={getTinyHabitsEditScreen}
        options={{title: t('edit_habit'), headerVariant: 'primary', presentation: 'modal'}}
      />
    </>
  );
}
