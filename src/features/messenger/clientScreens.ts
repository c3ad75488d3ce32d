/**
 * The tab shows the other two itself, so they come together. What is loaded on demand stands in a file that nobody imports
 * otherwise: the build would put it into the first download of every client.
 */
export {ChatScreen} from './conversation/ChatScreen';
export {ChatOverviewScreen} from './overview/ChatOverviewScreen';
export {CommunicationScreen} from './overview/CommunicationScreen';
