import {useWindowDimensions} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {IconButton, Image, Stack} from '@/ui';
import type {ImageProps} from '@/ui/display/Image';

const HEIGHT = 230;
/** On small phones, leaves space for the text below. */
const MAX_HEIGHT_RATIO = 0.3;
/** Padding at the top of a sheet without a handle. */
const SHEET_TOP = 24;

interface SheetCoverProps {
  /** Defaults to the coach's colour. */
  source?: ImageProps['source'];
  onClose: () => void;
}

export function SheetCover({source, onClose}: SheetCoverProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const window = useWindowDimensions();
  return (
    <Stack
      mt={-SHEET_TOP}
      mb="$16"
      height={Math.min(HEIGHT, window.height * MAX_HEIGHT_RATIO)}
      bg="$coachPrimary"
      borderTopLeftRadius="$24"
      borderTopRightRadius="$24"
      overflow="hidden"
    >
      {Boolean(source) && <Image source={source!} contentFit="cover" style={{flex: 1}} />}
      <IconButton
        icon="CloseIcon"
        size="sm"
        variant="contained"
        position="absolute"
        top={16}
        right={16}
        aria-label={t('close')}
        onPress={onClose}
      />
    </Stack>
  );
}
