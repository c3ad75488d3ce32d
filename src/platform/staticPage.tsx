import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import {isMainFrame} from './isMainFrame';
import type {StaticPageProps} from './staticPage.types';

/** Displays untrusted HTML without running scripts. */
export const StaticPage = ({html, onOpenLink}: StaticPageProps) => (
  <WebView
    source={{html}}
    javaScriptEnabled={false}
    domStorageEnabled={false}
    allowFileAccess={false}
    // Allow everything here, so that `onShouldStartLoadWithRequest` decides. Otherwise, other URLs would open in the system.
    originWhitelist={['*']}
    onShouldStartLoadWithRequest={request => {
      // The page itself has no URL, and embedded videos load in frames.
      if (!isMainFrame(request) || /^(about|data):/i.test(request.url)) return true;
      onOpenLink(request.url);
      return false;
    }}
    // For links with `target="_blank"`. Android would open them in an invisible window.
    onOpenWindow={({nativeEvent}) => onOpenLink(nativeEvent.targetUrl)}
    // Without an opacity below 1, some pages stay blank on Android when the screen slides in.
    style={styles.page}
  />
);

const styles = StyleSheet.create({page: {flex: 1, opacity: 0.99, backgroundColor: 'transparent'}});
