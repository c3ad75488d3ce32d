import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import type {StaticPageProps} from './staticPage.types';

/** Other people's words and pictures, laid out as a web page. */
export const StaticPage = ({html, onOpenLink}: StaticPageProps) => (
  <WebView
    source={{html}}
    javaScriptEnabled={false}
    domStorageEnabled={false}
    allowFileAccess={false}
    // The decision below sees every address: the list would hand others to the system unasked.
    originWhitelist={['*']}
    onShouldStartLoadWithRequest={({url, isTopFrame}) => {
      // The page itself has no address, and a video inside it loads without a press.
      if (!isTopFrame || /^(about|data):/i.test(url)) return true;
      onOpenLink(url);
      return false;
    }}
    // Android draws nothing of some pages under a screen that slides in, unless the view is blended.
    style={styles.page}
  />
);

const styles = StyleSheet.create({page: {flex: 1, opacity: 0.99, backgroundColor: 'transparent'}});
