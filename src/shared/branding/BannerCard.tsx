/*
 * Fills a PromoCard of fixed height with a title, a description, an image and a button.
 */
import {PromoCard, Stack} from '@/ui';
import type {ButtonProps} from '@/ui/buttons/Button';

export interface BannerCardProps {
  image?: string | null;
  title: string;
  description: string;
  onPress: () => void;
}

/**
 * `image` is omitted first, because an interface can't widen an inherited property to accept
 * numbers too.
 */
interface Options extends Omit<BannerCardProps, 'image'> {
  /** A URL or a bundled image. */
  image?: string | number | null;
  buttonText: string;
  buttonColorVariant?: ButtonProps['colorVariant'];
  /**
   * Passed only to the button, not to the card.
   */
  isLoading?: boolean;
  /** Makes the whole card pressable, not only the button. */
  isPressable?: boolean;
  /** Without it, the close button is hidden. */
  onClose?: () => void;
}

/**
 * With `isPressable`, the card and its button call the same `onPress`, so callers can't tell which
 * one was pressed.
 */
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
