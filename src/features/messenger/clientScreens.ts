/** The tab shows the other two itself, so they come together. */
export {ChatScreen} from './conversation/ChatScreen';
export {ChatOverviewScreen} from './overview/ChatOverviewScreen';
export {CommunicationScreen} from './overview/CommunicationScreen';
