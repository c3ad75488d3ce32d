export {ChatConversationScreen} from './conversation/ChatConversationScreen';
export {GroupListScreen} from './overview/GroupListScreen';
