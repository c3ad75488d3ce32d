/** React Native's own `fetch` doesn't support streaming responses. */
export {fetch as streamingFetch} from 'expo/fetch';
