import {useMobileTranslation} from '@/i18n';
import {Stack, Text} from '@/ui';

import {CenteredActivityIndicator} from './CenteredActivityIndicator';

interface NextPageRowProps {
  isLoadingMore: boolean;
  hasFailed: boolean;
  tryAgain: () => void;
}

/** The footer of a paginated list: a spinner while the next page loads, or a retry button. Pass the result of `usePages`. */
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

/** The same for both states, so that the list doesn't jump. */
const HEIGHT = 64;
