/** A phone's own `fetch` gives an answer only once it is whole; this one gives what has come of it. */
export {fetch as streamingFetch} from 'expo/fetch';
