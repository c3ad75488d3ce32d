import {PromoCard, Stack} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';

/** What a coach writes for a banner, and where it leads. */
export interface BannerCardProps {
  image?: string | null;
  title: string;
  description: string;
  onPress: () => void;
}

interface Options extends Omit<BannerCardProps, 'image'> {
  /** An address, or one of the app's own pictures. */
  image?: string | number | null;
  buttonText: string;
  buttonColorVariant?: ButtonProps['colorVariant'];
  isLoading?: boolean;
  /** The whole card leads there, not only its button. */
  isPressable?: boolean;
  /** Without it there is no cross. */
  onClose?: () => void;
}

/** A banner on a tab: words over a picture, and a button. */
export const BannerCard = ({
  image,
  title,
  description,
  buttonText,
  buttonColorVariant = 'secondary',
  isLoading,
  isPressable = false,
  onPress,
  onClose,
}: Options) => (
  <Stack mx="$16">
    <PromoCard
      height={200}
      title={title}
      subtitle={description}
      imageSrc={image ?? ''}
      gradient={<PromoCard.Gradient />}
      closeButton={onClose && <PromoCard.CloseButton onPress={onClose} />}
      button={
        <PromoCard.Button text={buttonText} colorVariant={buttonColorVariant} loading={isLoading} onPress={onPress} />
      }
      onPress={isPressable ? onPress : undefined}
    />
  </Stack>
);
