import {useMobileTranslation} from '@/i18n';
import {CheckMarkAnimation} from '@/shared/celebration';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

function TaskCompletedCheckmarkAnimation() {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  return <CheckMarkAnimation title={t('great_job')} description={t('task_completed')} />;
}

/** Celebrates over whatever screen is there, and goes by itself. */
export const startCompletedAnimation = () => AnimatedBackdrop.show({content: <TaskCompletedCheckmarkAnimation />});
