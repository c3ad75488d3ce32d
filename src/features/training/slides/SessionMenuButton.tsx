/*
 * Renders a round "more" button that opens the session's action sheet. The source goes to the
 * action sheet hook, while size and variant go to the button, so each slide can style it to match.
 */
import {useMobileTranslation} from '@/i18n';
import {IconButton} from '@/ui';
import type {IconButtonProps} from '@/ui/buttons/IconButton';

import {useTrainingSessionActionSheet} from './useTrainingSessionActionSheet';

type SessionMenuButtonProps = Parameters<typeof useTrainingSessionActionSheet>[0] &
  Pick<IconButtonProps, 'size' | 'variant'>;

export function SessionMenuButton({source, ...buttonProps}: SessionMenuButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {openSessionActionSheet} = useTrainingSessionActionSheet({source});
  return (
    <IconButton {...buttonProps} icon="MoreIcon" aria-label={t('session_title')} onPress={openSessionActionSheet} />
  );
}
