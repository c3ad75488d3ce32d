import {useMobileTranslation} from '@/i18n';
import {BannerCard, type BannerCardProps} from '@/shared/branding';
import type {ButtonProps} from '@/ui/buttons/Button';

interface OnboardingTasksWidgetPromoCardProps extends BannerCardProps {
  onClose?: () => void;
  buttonText?: string;
  buttonColorVariant?: ButtonProps['colorVariant'];
  isLoading?: boolean;
}

export function OnboardingTasksWidgetPromoCard({
  buttonText,
  onClose = () => undefined,
  ...card
}: OnboardingTasksWidgetPromoCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding_tasks.widget'});
  const nothingDone = {amountOfCompletedTasks: 0, amountOfAllTasks: 5};
  return <BannerCard {...card} buttonText={buttonText ?? t('button', nothingDone)} onClose={onClose} isPressable />;
}
