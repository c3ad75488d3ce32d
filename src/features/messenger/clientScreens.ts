/** Export all three: the tab renders the other two screens itself. */
export {ChatScreen} from './conversation/ChatScreen';
export {ChatOverviewScreen} from './overview/ChatOverviewScreen';
export {CommunicationScreen} from './overview/CommunicationScreen';
