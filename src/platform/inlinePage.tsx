import {WebView} from 'react-native-webview';

import type {InlinePageProps} from './inlinePage.types';
import {IS_ANDROID} from './target';

/** A page that the app brings along and talks with. For other people's pages there is `WebFrame`. */
export const InlinePage = ({html, script, onMessage}: InlinePageProps) => (
  <WebView
    source={{html, baseUrl: IS_ANDROID ? 'file:///android_asset/' : undefined}}
    injectedJavaScript={script}
    onMessage={({nativeEvent}) => onMessage(nativeEvent.data)}
    javaScriptEnabled
    startInLoadingState
    automaticallyAdjustContentInsets={false}
    bounces={false}
  />
);
