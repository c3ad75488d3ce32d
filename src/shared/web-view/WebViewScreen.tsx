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

import {createErrorPage} from './errorPage';
import {getAddressToLoad} from './getAddressToLoad';

export interface WebViewParams {
  uri: string;
  uriType: 'pdf' | 'webpage';
  userAgent?: string;
}

const log = (...lines: unknown[]) => {
  if (AppEnv.isDevelopment) console.log(...lines);
};

/** One web page or PDF, for as long as the screen is open. */
export function WebViewScreen() {
  const {uri, uriType, userAgent} = useParams('WebViewScreen');
  const {t} = useMobileTranslation();
  const errorPage = () => ({html: createErrorPage(t('error.something_went_wrong'), t('common.unknown_error'))});
  // Any other kind of address could run code or read files in here.
  const [source, setSource] = useState<WebFrameSource>(() =>
    isWebLink(uri) ? {uri: getAddressToLoad(uri, uriType), isPdf: uriType === 'pdf'} : errorPage(),
  );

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
        onOpenOther={url => void openWithSystem(url).catch(log)}
        onNavigate={log}
        onError={showErrorPage}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
});
