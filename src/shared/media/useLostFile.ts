import {useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {Toast} from '@/ui';

import {isFileGone} from './isFileGone';
import {isLocalFile} from './isLocalFile';

/** For a draft with a file: says so when the phone has cleared it away, and lets `drop` take it out of the draft. */
export function useLostFile(uri: string | undefined, drop: () => void) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const tell = useLatestCallback((lost: string) => {
    if (lost !== uri) return;
    Toast.show({title: t('file_gone'), status: 'error'});
    drop();
  });
  useEffect(() => {
    if (uri && isLocalFile(uri)) void isFileGone(uri).then(isGone => isGone && tell(uri));
  }, [uri, tell]);
}
