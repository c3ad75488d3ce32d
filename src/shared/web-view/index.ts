export {type WebViewParams, WebViewScreen} from './WebViewScreen';
