import {WebView} from 'react-native-webview';

import type {InlinePageProps} from './inlinePage.types';
import {IS_ANDROID} from './target';

/** Displays HTML that is part of the app and exchanges messages with it. For external pages, use `WebFrame`. */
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
