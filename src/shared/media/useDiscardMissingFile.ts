import {useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {i18n} from '@/i18n';
import {Toast} from '@/ui';

import {isFileMissing} from './isFileMissing';
import {isLocalFile} from './isLocalFile';
import type {PickedMedia} from './pickedMedia';

type DraftFile = Pick<PickedMedia, 'uri' | 'type'>;

/** If the phone has deleted a draft's file, calls `discard` and informs the user. */
export async function discardIfMissing({uri, type}: DraftFile, discard: () => void) {
  if (!isLocalFile(uri) || !(await isFileMissing(uri))) return;
  discard();
  Toast.show({status: 'warning', title: i18n.t(`mobile:common.lost_file.${type}`)});
}

/** Like `discardIfMissing`, for a draft with one file. */
export function useDiscardMissingFile(file: DraftFile | null | undefined, discard: () => void) {
  const uri = file?.uri;
  const discardCurrent = useLatestCallback((missingUri: string) => {
    if (missingUri === uri) discard();
  });
  const checkFile = useLatestCallback(() => {
    if (file) void discardIfMissing(file, () => discardCurrent(file.uri));
  });
  useEffect(checkFile, [checkFile, uri]);
}
