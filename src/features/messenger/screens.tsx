import {useMessengerTranslation} from '@/i18n';
import {type AppStack, lazyScreen} from '@/shared/navigation';

import {useIsChatAvailable} from './overview/useIsChatAvailable';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ChatScreen: {showSafeAreaBottomEdge?: boolean; tappedAt?: number} | undefined;
      ChatOverviewScreen: {clientGroupId?: string} | undefined;
      ChatConversationScreen: {profileId: string; tappedAt?: number};
    }
  }
}

/** The client's tab. */
export const getCommunicationScreen = lazyScreen(async () => (await import('./clientScreens')).CommunicationScreen);
const getChatScreen = lazyScreen(async () => (await import('./clientScreens')).ChatScreen);
const getChatOverviewScreen = lazyScreen(async () => (await import('./clientScreens')).ChatOverviewScreen);
/** The coach's tab. */
export const getGroupListScreen = lazyScreen(async () => (await import('./coachScreens')).GroupListScreen);
const getChatConversationScreen = lazyScreen(async () => (await import('./coachScreens')).ChatConversationScreen);

/** The client's conversation, and the overview from which it is opened beside groups. */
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

/** The coach's conversations. A notification of another client opens theirs above the one that is open. */
export const useCoachConversationScreens = ({Stack}: {Stack: AppStack}) => (
  <Stack.Screen
    name="ChatConversationScreen"
    getComponent={getChatConversationScreen}
    getId={({params}) => params.profileId}
    options={{headerShown: false, presentation: 'card'}}
  />
);
