import {applicationId} from 'expo-application';
import {useEffect, useEffectEvent} from 'react';
import {StyleSheet} from 'react-native';
import {WebView} from 'react-native-webview';

import {FRAME_FEATURES, FRAME_SANDBOX} from './framePolicy';
import {isMainFrame} from './isMainFrame';
import type {WebFrameProps} from './webFrame.types';

/** URLs that the web view can display itself. */
const DISPLAYABLE_URL = /^(https?|about|data|blob):/i;

/** Sent as the referrer, because some video players refuse to work without one. */
const APP_URL = `https://${applicationId}`;

/** On Android, a page in a web view can use the app's permissions for camera, microphone and location. In a frame, it can't. */
const wrapInFrame = (uri: string) => ({
  baseUrl: APP_URL,
  html: `<!DOCTYPE html>
<meta name="viewport" content="width=device-width">
<style>iframe { position: fixed; inset: 0; width: 100%; height: 100%; border: 0 }</style>
<iframe src="${uri.replaceAll('&', '&amp;').replaceAll('"', '&quot;')}" sandbox="${FRAME_SANDBOX} allow-same-origin" allow="${FRAME_FEATURES}"></iframe>`,
});

/** The web view doesn't report errors inside a frame, so request the page separately. */
function useFrameError(uri: string | null, onError: WebFrameProps['onError']) {
  const reportError = useEffectEvent(onError);
  useEffect(() => {
    if (uri === null) return;
    let isMounted = true;
    fetch(uri, {method: 'HEAD'}).catch((error: unknown) => isMounted && reportError(String(error)));
    return () => {
      isMounted = false;
    };
  }, [uri]);
}

export function WebFrame({source, userAgent, onOpenExternal, onOpenLink, onNavigate, onError}: WebFrameProps) {
  const url = 'uri' in source ? source.uri : null;
  const framedUrl = onOpenLink ? url : null;
  useFrameError(framedUrl, onError);
  const page = url === null ? source : {uri: url, headers: {Referer: APP_URL}};
  return (
    <WebView
      source={framedUrl === null ? page : wrapInFrame(framedUrl)}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      // For links with `target="_blank"`. Android would open them in an invisible window.
      onOpenWindow={({nativeEvent}) => (onOpenLink ?? onOpenExternal)?.(nativeEvent.targetUrl)}
      userAgent={userAgent || undefined}
      style={styles.page}
      startInLoadingState
      // Allow everything here, so that `onShouldStartLoadWithRequest` decides. Otherwise, other URLs would open in the system.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={request => {
        if (DISPLAYABLE_URL.test(request.url)) return true;
        // Embedded content could otherwise open other apps without a tap.
        if (framedUrl === null && isMainFrame(request)) onOpenExternal?.(request.url);
        return false;
      }}
      onNavigationStateChange={event => onNavigate?.(event.url)}
      onError={({nativeEvent}) => onError(nativeEvent.description)}
    />
  );
}

const styles = StyleSheet.create({
  // With full opacity, a web view inside a scroll view crashes some Android phones.
  page: {flex: 1, backgroundColor: 'transparent', opacity: 0.99},
});
