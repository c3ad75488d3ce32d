export {getChatMessages, getDefaultChatListQueryVariables} from './model/chatEvents';
export {ClientTabNavigatorCommunicationTabIcon} from './overview/ClientTabNavigatorCommunicationTabIcon';
export {useIsChatAvailable} from './overview/useIsChatAvailable';
export {
  getCommunicationScreen,
  getGroupListScreen,
  useCoachConversationScreens,
  useCommunicationScreens,
} from './screens';
