import {type AppStack, lazyScreen} from '@/shared/navigation';

import {useIsChatAvailable} from './overview/useIsChatAvailable';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      ChatScreen: {showSafeAreaBottomEdge?: boolean} | undefined;
      ChatOverviewScreen: {clientGroupId?: string} | undefined;
      ChatConversationScreen: {profileId: string};
    }
  }
}

const getChatScreen = lazyScreen(async () => (await import('./conversation/ChatScreen')).ChatScreen);
const getChatOverviewScreen = lazyScreen(
  async () => (await import('./overview/ChatOverviewScreen')).ChatOverviewScreen,
);
const getChatConversationScreen = lazyScreen(
  async () => (await import('./conversation/ChatConversationScreen')).ChatConversationScreen,
);

/** The client's conversation, and the overview from which it is opened beside groups. */
export function useCommunicationScreens({Stack}: {Stack: AppStack}) {
  const isChatAvailable = useIsChatAvailable();
  return (
    <>
      {isChatAvailable && (
        <Stack.Screen
          name="ChatScreen"
          getComponent={getChatScreen}
          initialParams={{showSafeAreaBottomEdge: true}}
          options={{headerShown: false, presentation: 'card', animation: 'slide_from_right'}}
        />
      )}
      <Stack.Screen name="ChatOverviewScreen" getComponent={getChatOverviewScreen} />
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
