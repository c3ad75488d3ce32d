/*
 * Shows a web page or PDF in a full-screen web view. The source is chosen once, on the first
 * render: a web link goes through `getUrlToLoad`, anything else becomes the error page. A load
 * failure later swaps the source for the same error page, so `WebFrame` stays mounted throughout.
 * Changing the params of a mounted screen doesn't load another address.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {AppEnv} from '@/core/env';
import {useMobileTranslation} from '@/i18n';
import {IS_ANDROID} from '@/platform/target';
import {WebFrame} from '@/platform/webFrame';
import type {WebFrameSource} from '@/platform/webFrame.types';
import {isWebLink, openWithSystem} from '@/shared/links';
import {useParams} from '@/shared/navigation';
import {StatusBar} from '@/shared/screen';

import {createErrorPage} from './createErrorPage';
import {getUrlToLoad} from './getUrlToLoad';

export interface WebViewParams {
  uri: string;
  uriType: 'pdf' | 'webpage';
  userAgent?: string;
}

const log = (...lines: unknown[]) => {
  if (AppEnv.isDevelopment) console.log(...lines);
};

export function WebViewScreen() {
  const {uri, uriType, userAgent} = useParams('WebViewScreen');
  const {t} = useMobileTranslation();
  // A function, so that the HTML is built only when an error has to be shown.
  const errorPage = () => ({html: createErrorPage(t('error.something_went_wrong'), t('common.unknown_error'))});
  // Other URL schemes could run code or read local files.
  const [source, setSource] = useState<WebFrameSource>(() =>
    isWebLink(uri) ? {uri: getUrlToLoad(uri, uriType), isPdf: uriType === 'pdf'} : errorPage(),
  );

  // Logs first, while `source` is still the one that failed.
  const showErrorPage = (description: string) => {
    log(`Error happened while loading ${JSON.stringify(source)}`, description);
    setSource(errorPage());
  };

  return (
    <View style={styles.screen}>
      <StatusBar style={IS_ANDROID ? 'dark' : 'light'} />
      <WebFrame
        source={source}
        userAgent={userAgent}
        onOpenExternal={url => void openWithSystem(url).catch(log)}
        onNavigate={log}
        onError={showErrorPage}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
});
