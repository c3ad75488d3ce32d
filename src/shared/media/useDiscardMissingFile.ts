import {useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {i18n} from '@/i18n';
import {Toast} from '@/ui';

import {isFileGone} from './isFileGone';
import {isLocalFile} from './isLocalFile';
import type {PickedMedia} from './pickedMedia';

type DraftFile = Pick<PickedMedia, 'uri' | 'type'>;

/** Lets `drop` take a file out of its draft when the phone has cleared it away, and says so. */
export async function dropIfLost({uri, type}: DraftFile, drop: () => void) {
  if (!isLocalFile(uri) || !(await isFileGone(uri))) return;
  drop();
  Toast.show({status: 'warning', title: i18n.t(`mobile:common.lost_file.${type}`)});
}

/** The same for a draft that a screen shows, with one file. */
export function useDiscardMissingFile(file: DraftFile | null | undefined, drop: () => void) {
  const uri = file?.uri;
  const dropShown = useLatestCallback((lost: string) => {
    if (lost === uri) drop();
  });
  const look = useLatestCallback(() => {
    if (file) void dropIfLost(file, () => dropShown(file.uri));
  });
  useEffect(look, [look, uri]);
}
