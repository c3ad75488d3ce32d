import {type AppStack, lazyScreen} from '@/shared/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** `name` is the client's full name. */
      ClientInfoScreen: {profileId: string; name: string};
    }
  }
}

const getClientInfoScreen = lazyScreen(async () => (await import('./ClientInfoScreen')).ClientInfoScreen);

/** Each client gets their own screen, so opening another one keeps the first one's unsaved input. */
export const useClientInfoScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="ClientInfoScreen"
    getComponent={getClientInfoScreen}
    getId={({params}) => params.profileId}
    options={({route}) => ({title: route.params.name, headerVariant: 'secondary', presentation: 'card'})}
  />
);
