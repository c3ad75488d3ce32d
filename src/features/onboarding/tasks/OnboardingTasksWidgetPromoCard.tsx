import {useMobileTranslation} from '@/i18n';
import {PromoCard} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';

interface OnboardingTasksWidgetPromoCardProps {
  image?: string | null;
  title: string;
  description: string;
  onPress: () => void;
  onClose?: () => void;
  buttonText?: string;
  buttonColorVariant?: ButtonProps['colorVariant'];
  isLoading?: boolean;
}

export function OnboardingTasksWidgetPromoCard({
  image,
  title,
  description,
  onPress,
  onClose = () => undefined,
  buttonText,
  buttonColorVariant,
  isLoading = false,
}: OnboardingTasksWidgetPromoCardProps) {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding_tasks.widget'});
  return (
    <PromoCard
      height={200}
      title={title}
      subtitle={description}
      imageSrc={image ?? ''}
      gradient={<PromoCard.Gradient />}
      closeButton={<PromoCard.CloseButton onPress={onClose} />}
      button={
        <PromoCard.Button
          text={buttonText ?? t('button', {amountOfCompletedTasks: 0, amountOfAllTasks: 5})}
          colorVariant={buttonColorVariant}
          loading={isLoading}
          onPress={onPress}
        />
      }
      onPress={onPress}
    />
  );
}
