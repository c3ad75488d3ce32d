import {useMobileTranslation} from '@/i18n';
import {CheckMarkAnimation, isCelebrating} from '@/shared/celebration';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

function TaskCompletedCheckmarkAnimation() {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  return <CheckMarkAnimation title={t('great_job')} description={t('task_completed')} />;
}

/** Celebrates over whatever screen is there, and goes by itself. A workout that fulfils the task has been celebrated already. */
export function startCompletedAnimation() {
  if (!isCelebrating()) AnimatedBackdrop.show({content: <TaskCompletedCheckmarkAnimation />});
}
