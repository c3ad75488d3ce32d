import {useMobileTranslation} from '@/i18n';
import {CheckMarkAnimation, isCelebrating} from '@/shared/celebration';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

function TaskCompletedCheckmarkAnimation() {
  const {t} = useMobileTranslation({keyPrefix: 'planner'});
  return <CheckMarkAnimation title={t('great_job')} description={t('task_completed')} />;
}

/** Does nothing if another celebration is visible, such as the one after a workout. */
export function startCompletedAnimation() {
  if (!isCelebrating()) AnimatedBackdrop.show({content: <TaskCompletedCheckmarkAnimation />});
}
