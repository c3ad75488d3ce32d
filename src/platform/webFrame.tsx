import {applicationId} from 'expo-application';
import {useEffect, useEffectEvent} from 'react';
import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import {FRAME_FEATURES, FRAME_SANDBOX} from './framePolicy';
import type {WebFrameProps} from './webFrame.types';
import {isOfWholePage} from './webPageRequest';

/** What a web view shows by itself: pages, and the blank or inline ones that pages make. */
const SHOWN_IN_PLACE = /^(https?|about|data|blob):/i;

/** Pages with videos refuse to play for nobody they know. An app's name stands for its address. */
const APP_ADDRESS = `https://${applicationId}`;

/** A page alone in Android's web view may film, listen and locate unasked, as far as the app may. In a frame it can't. */
const inFrame = (uri: string) => ({
  baseUrl: APP_ADDRESS,
  html: `<!DOCTYPE html>
<meta name="viewport" content="width=device-width">
<style>iframe { position: fixed; inset: 0; width: 100%; height: 100%; border: 0 }</style>
<iframe src="${uri.replaceAll('&', '&amp;').replaceAll('"', '&quot;')}" sandbox="${FRAME_SANDBOX} allow-same-origin" allow="${FRAME_FEATURES}"></iframe>`,
});

/** A web view says nothing of a frame that couldn't be loaded, so the app asks for the page, too. */
function useFailureInFrame(uri: string | null, onError: WebFrameProps['onError']) {
  const tell = useEffectEvent(onError);
  useEffect(() => {
    if (uri === null) return;
    let isShown = true;
    fetch(uri, {method: 'HEAD'}).catch((error: unknown) => isShown && tell(String(error)));
    return () => {
      isShown = false;
    };
  }, [uri]);
}

/** A web page inside the app. */
export function WebFrame({source, userAgent, onOpenOther, onOpenLink, onNavigate, onError}: WebFrameProps) {
  const address = 'uri' in source ? source.uri : null;
  const framed = onOpenLink ? address : null;
  useFailureInFrame(framed, onError);
  const page = address === null ? source : {uri: address, headers: {Referer: APP_ADDRESS}};
  return (
    <WebView
      source={framed === null ? page : inFrame(framed)}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      // Without it Android opens the window where nobody sees it.
      onOpenWindow={({nativeEvent}) => (onOpenLink ?? onOpenOther)(nativeEvent.targetUrl)}
      userAgent={userAgent || undefined}
      style={styles.page}
      startInLoadingState
      // The decision below sees every address: the list would hand others to the system unasked.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={request => {
        if (SHOWN_IN_PLACE.test(request.url)) return true;
        if (isOfWholePage(request)) onOpenOther(request.url);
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
