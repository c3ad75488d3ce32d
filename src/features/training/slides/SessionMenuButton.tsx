import {useMobileTranslation} from '@/i18n';
import {IconButton} from '@/ui';
import type {IconButtonProps} from '@/ui/buttons/IconButton';

import {useTrainingSessionActionSheet} from './useTrainingSessionActionSheet';

type SessionMenuButtonProps = Parameters<typeof useTrainingSessionActionSheet>[0] &
  Pick<IconButtonProps, 'size' | 'variant'>;

/** Opens the menu of the session under way. */
export function SessionMenuButton({source, ...look}: SessionMenuButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {openSessionActionSheet} = useTrainingSessionActionSheet({source});
  return <IconButton {...look} icon="MoreIcon" aria-label={t('session_title')} onPress={openSessionActionSheet} />;
}
