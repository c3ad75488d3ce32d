import {type AppStack, lazyScreen} from '@/shared/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      /** `name` is the client's full one. */
      ClientInfoScreen: {profileId: string; name: string};
    }
  }
}

const getClientInfoScreen = lazyScreen(async () => (await import('./ClientInfoScreen')).ClientInfoScreen);

/** One client as the coach sees them. Another client opens above the first, with what was typed for them. */
export const useClientInfoScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="ClientInfoScreen"
    getComponent={getClientInfoScreen}
    getId={({params}) => params.profileId}
    options={({route}) => ({title: route.params.name, headerVariant: 'secondary', presentation: 'card'})}
  />
);
