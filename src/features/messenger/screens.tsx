/*
 * Declares the messenger's routes and their params, and registers its stack screens for clients
 * and coaches. The screens sit behind dynamic imports, so loading this module doesn't load them,
 * and client and coach screens come from separate modules.
 */
import {useMessengerTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import {useIsChatAvailable} from './overview/useIsChatAvailable';

/**
 * Merges into React Navigation's global param list, so that `navigate` is type-checked for these
 * names. Routes with `| undefined` can be opened without params.
 */
declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ChatScreen: {showSafeAreaBottomEdge?: boolean; tappedAt?: number} | undefined;
      ChatOverviewScreen: {clientGroupId?: string} | undefined;
      /**
       * `profileId` is required: `getId` below reads it without a fallback.
       */
      ChatConversationScreen: {profileId: string; tappedAt?: number};
    }
  }
}

/** Tab screen for clients. */
export const getCommunicationScreen = lazyScreen(async () => (await import('./clientScreens')).CommunicationScreen);
const getChatScreen = lazyScreen(async () => (await import('./clientScreens')).ChatScreen);
const getChatOverviewScreen = lazyScreen(async () => (await import('./clientScreens')).ChatOverviewScreen);
/** Tab screen for coaches. */
export const getGroupListScreen = lazyScreen(async () => (await import('./coachScreens')).GroupListScreen);
const getChatConversationScreen = lazyScreen(async () => (await import('./coachScreens')).ChatConversationScreen);

/**
 * A hook, so it has to be called unconditionally while rendering. The constant ids make a repeated
 * navigation reuse the open screen. `ChatScreen` is registered only while chat is available, so
 * check that before navigating to it.
 */
export function useCommunicationScreens({Stack}: {Stack: AppStack}) {
  const isChatAvailable = useIsChatAvailable();
  const {t} = useMessengerTranslation();
  return (
    <>
      {isChatAvailable && (
        <Stack.Screen
          name="ChatScreen"
          getComponent={getChatScreen}
          getId={() => 'ChatScreen'}
          initialParams={{showSafeAreaBottomEdge: true}}
          options={{headerShown: false, presentation: 'card', animation: 'slide_from_right'}}
        />
      )}
      <Stack.Screen
        name="ChatOverviewScreen"
        getComponent={getChatOverviewScreen}
        getId={() => 'ChatOverviewScreen'}
        options={{title: t('conversation.chat.navigation_title'), headerVariant: 'secondary', presentation: 'card'}}
      />
    </>
  );
}

/** A notification from another client opens a second chat on top. */
export const useCoachConversationScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="ChatConversationScreen"
    getComponent={getChatConversationScreen}
    getId={({params}) => params.profileId}
    options={{headerShown: false, presentation: 'card'}}
  />
);
