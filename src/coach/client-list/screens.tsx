/*
 * Registers the client list's filters screen with the app stack and types the params it takes. The
 * list screen itself is just exported as a lazy getter, to be mounted elsewhere. Each component
 * sits behind a dynamic import, so its module is requested when the loader runs.
 */
import type {ClientListScreenQuery} from '@/api/operations/clients/ClientList.generated';
import {useMessengerTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

/** Includes the coach's tags. */
export type ListCoach = NonNullable<NonNullable<ClientListScreenQuery['me']>['coach']>;

/**
 * Merges into React Navigation's global param list, so opening the screen without a coach is a
 * type error.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ClientListFiltersScreen: {coach: ListCoach};
    }
  }
}

export const getClientListScreen = lazyScreen(async () => (await import('./ClientListScreen')).ClientListScreenMobile);
const getClientListFiltersScreen = lazyScreen(
  async () => (await import('./filters/ClientListFiltersScreen')).ClientListFiltersScreen,
);

export function useClientListScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMessengerTranslation();
  return (
    <Stack.Screen
      name="ClientListFiltersScreen"
      getComponent={getClientListFiltersScreen}
      options={{title: t('filters'), headerShown: true, headerVariant: 'secondary'}}
    />
  );
}
