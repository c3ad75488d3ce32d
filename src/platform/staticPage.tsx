import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import type {StaticPageProps} from './staticPage.types';
import {isOfWholePage} from './webPageRequest';

/** Other people's words and pictures, laid out as a web page. */
export const StaticPage = ({html, onOpenLink}: StaticPageProps) => (
  <WebView
    source={{html}}
    javaScriptEnabled={false}
    domStorageEnabled={false}
    allowFileAccess={false}
    // The decision below sees every address: the list would hand others to the system unasked.
    originWhitelist={['*']}
    onShouldStartLoadWithRequest={request => {
      // The page itself has no address, and a video inside it loads without a press.
      if (!isOfWholePage(request) || /^(about|data):/i.test(request.url)) return true;
      onOpenLink(request.url);
      return false;
    }}
    // Without it Android opens the window of a link that wants one where nobody sees it.
    onOpenWindow={({nativeEvent}) => onOpenLink(nativeEvent.targetUrl)}
    // Android draws nothing of some pages under a screen that slides in, unless the view is blended.
    style={styles.page}
  />
);

const styles = StyleSheet.create({page: {flex: 1, opacity: 0.99, backgroundColor: 'transparent'}});
