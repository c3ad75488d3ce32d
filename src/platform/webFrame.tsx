import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import type {WebFrameProps} from './webFrame.types';

/** What a web view shows by itself: pages, and the blank or inline ones that pages make. */
const SHOWN_IN_PLACE = /^(https?|about|data|blob):/i;

/** A web page inside the app. */
export function WebFrame({source, userAgent, onOpenOther, onNavigate, onError}: WebFrameProps) {
  return (
    <WebView
      source={source}
      userAgent={userAgent || undefined}
      style={styles.page}
      startInLoadingState
      // The decision below sees every address: the list would hand others to the system unasked.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({url, isTopFrame}) => {
        if (SHOWN_IN_PLACE.test(url)) return true;
        if (isTopFrame) onOpenOther(url);
        return false;
      }}
      onNavigationStateChange={({url}) => onNavigate?.(url)}
      onError={({nativeEvent}) => onError(nativeEvent.description)}
    />
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: 'transparent'},
});
