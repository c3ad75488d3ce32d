import {applicationId} from 'expo-application';
import {useRef} from 'react';
import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import type {WebFrameProps} from './webFrame.types';
import {isOfWholePage} from './webPageRequest';

/** What a web view shows by itself: pages, and the blank or inline ones that pages make. */
const SHOWN_IN_PLACE = /^(https?|about|data|blob):/i;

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
      // Without it Android opens the window where nobody sees it.
      onOpenWindow={({nativeEvent}) => (onOpenLink ?? onOpenOther)(nativeEvent.targetUrl)}
      userAgent={userAgent || undefined}
      style={styles.page}
      startInLoadingState
      // The decision below sees every address: the list would hand others to the system unasked.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={request => {
        const {url} = request;
        const isOfPage = isOfWholePage(request);
        if (onOpenLink && isLoaded.current && isOfPage && /^https?:/i.test(url)) {
          onOpenLink(url);
          return false;
        }
        if (SHOWN_IN_PLACE.test(url)) return true;
        if (isOfPage) onOpenOther(url);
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
