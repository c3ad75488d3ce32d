export {useIsChatAvailable} from './overview/useIsChatAvailable';
export {useCoachConversationScreens, useCommunicationScreens} from './screens';
