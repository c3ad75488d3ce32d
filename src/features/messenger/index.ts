export {getChatMessages, getDefaultChatListQueryVariables} from './conversation/chatEvents';
export {ClientTabNavigatorCommunicationTabIcon} from './overview/CommunicationTabIcon';
export {useIsChatAvailable} from './overview/useIsChatAvailable';
export {
  getCommunicationScreen,
  getGroupListScreen,
  useCoachConversationScreens,
  useCommunicationScreens,
} from './screens';
