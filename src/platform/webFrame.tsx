import {applicationId} from 'expo-application';
import {useRef} from 'react';
import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import type {WebFrameProps} from './webFrame.types';

/** What a web view shows by itself: pages, and the blank or inline ones that pages make. */
const SHOWN_IN_PLACE = /^(https?|about|data|blob):/i;

/** A link that wants a window of its own. */
interface WindowRequest {
  nativeEvent: {targetUrl: string};
}

/** Pages with videos refuse to play for nobody they know. An app's name stands for its address. */
const headers = {Referer: `https://${applicationId}`};

/** A web page inside the app. */
export function WebFrame({source, userAgent, onOpenOther, onOpenLink, onNavigate, onError}: WebFrameProps) {
  // Until then another address is where the page itself was sent to.
  const isLoaded = useRef(false);
  return (
    <WebView
      source={'uri' in source ? {uri: source.uri, headers} : source}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      onLoadEnd={() => {
        isLoaded.current = true;
      }}
      {...(onOpenLink && {onOpenWindow: ({nativeEvent}: WindowRequest) => onOpenLink(nativeEvent.targetUrl)})}
      userAgent={userAgent || undefined}
      style={styles.page}
      startInLoadingState
      // The decision below sees every address: the list would hand others to the system unasked.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({url, isTopFrame}) => {
        if (onOpenLink && isLoaded.current && isTopFrame && /^https?:/i.test(url)) {
          onOpenLink(url);
          return false;
        }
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
  // Fully opaque, one that scrolls with other content crashes some Android phones.
  page: {flex: 1, backgroundColor: 'transparent', opacity: 0.99},
});
