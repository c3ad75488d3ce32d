import {useMobileTranslation} from '@/i18n';
import {Stack, Text} from '@/ui';

import {CenteredActivityIndicator} from './CenteredActivityIndicator';

interface NextPageRowProps {
  isLoadingMore: boolean;
  hasFailed: boolean;
  tryAgain: () => void;
}

/** Below a list that comes page by page, with what `usePages` returned: the next page is on its way, or didn't come. */
export function NextPageRow({isLoadingMore, hasFailed, tryAgain}: NextPageRowProps) {
  const {t} = useMobileTranslation();
  if (isLoadingMore) return <CenteredActivityIndicator f={0} h={HEIGHT} />;
  if (!hasFailed) return null;
  return (
    <Stack h={HEIGHT} ai="center" jc="center" accessibilityRole="button" pressStyle={{opacity: 0.5}} onPress={tryAgain}>
      <Text variant="caption1" color="$textSecondary" ta="center">
        {t('error.load')}
      </Text>
    </Stack>
  );
}

/** One for both: the end of the list stays where it is. */
const HEIGHT = 64;
