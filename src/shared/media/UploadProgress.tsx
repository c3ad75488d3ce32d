import {type Atom, useAtomValue} from 'jotai';

import {useMobileTranslation} from '@/i18n';
import {IconButton, ProgressBar, Stack, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

interface UploadProgressProps {
  /** Both as `useUpload` gives them. */
  progressAtom: Atom<number>;
  cancel: () => void;
}

/** How far an upload has come, with a way to end it. Shown while `isUploading`. */
export function UploadProgress({progressAtom, cancel}: UploadProgressProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const progress = useAtomValue(progressAtom);
  return (
    <XStack ai="center" gap="$8">
      <Stack f={1}>
        <ProgressBar progress={progress * 100} accessibilityLabel={t('submitting')} />
      </Stack>
      <IconButton icon="CloseIcon" size="sm" onPress={cancel} {...getAccessibilityProps('button', t('cancel'))} />
    </XStack>
  );
}
