/*
 * Renders a promotional card with text over a background image. Gradient, close button and action
 * button are passed in as nodes, and the gradient is drawn between image and text. With `onPress`,
 * the accessible button is the whole card or, if it contains other buttons, only its text.
 */
import {LinearGradient} from 'expo-linear-gradient';
import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {useMobileTranslation} from '@/i18n';

import {Button, type ButtonProps} from '../buttons/Button';
import {IconButton, type IconButtonProps} from '../buttons/IconButton';
import {Image, type ImageProps} from '../display/Image';
import {Stack, XStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {radius} from '../theme/tokens';

interface PromoCardProps {
  title: string;
  subtitle?: string;
  imageSrc: ImageProps['source'];
  height?: number;
  onPress?: () => void;
  /** Usually `PromoCard.Gradient`, `PromoCard.CloseButton` and `PromoCard.Button`. */
  gradient?: ReactNode;
  closeButton?: ReactNode;
  button?: ReactNode;
}

/** `PromoCard` without its static components. */
export function _PromoCard({
  title,
  subtitle,
  imageSrc,
  height = 240,
  onPress,
  gradient,
  closeButton,
  button,
}: PromoCardProps) {
  // Goes to the outer element or, in a split card, to the text. Without `onPress` it is undefined,
  // and spreading it adds nothing.
  const control = onPress && ({accessibilityRole: 'button', onPress} as const);
  // Buttons can't be nested. If the card contains some, its text is the accessible button, and the rest only reacts
  // to touch.
  const isSplit = Boolean(onPress && (button || closeButton));
  // The image and the gradient are positioned absolutely and take no part in the layout, so
  // `flex-end` moves the text block to the bottom.
  return (
    <Stack
      {...(isSplit ? {accessible: false, tabIndex: -1, onPress} : control)}
      minHeight={height}
      borderRadius="$16"
      overflow="hidden"
      justifyContent="flex-end"
    >
      <Image source={imageSrc} contentFit="cover" style={[StyleSheet.absoluteFill, styles.round]} />
      {gradient}
      {closeButton}
      <Stack width="70%" padding="$16" gap="$16">
        <Stack gap="$4" {...(isSplit && control)}>
          <Text variant="subtitle1Bold" color="$textInvertPrimary">
            {title}
          </Text>
          <Text variant="subtitle2" color="$textInvertPrimary">
            {subtitle}
          </Text>
        </Stack>
        {button}
      </Stack>
    </Stack>
  );
}

/**
 * The text block is rendered after this button, so `zIndex` is needed to keep the button on top
 * where they overlap. The icon has no text, hence the translated label.
 */
function PromoCardCloseButton({icon = 'CloseIcon', onPress}: Pick<IconButtonProps, 'icon' | 'onPress'>) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <XStack position="absolute" top={0} right={0} padding={16} zIndex={1}>
      <IconButton icon={icon} variant="contained" size="sm" onPress={onPress} aria-label={t('close')} />
    </XStack>
  );
}

/**
 * Without `alignSelf`, the button would stretch across the text column.
 */
const PromoCardButton = (props: ButtonProps) => <Button size="sm" alignSelf="flex-start" {...props} />;

/** Darkens the image behind the text. */
function PromoCardGradient() {
  // Runs from right to left: the opacity rises from 0.2 at the right edge to 0.7 at the left edge,
  // where the text begins.
  return (
    <LinearGradient
      colors={['rgba(0,0,0,0.2)', 'rgba(0,0,0,0.4)', 'rgba(0,0,0,0.7)']}
      start={{x: 1, y: 0}}
      end={{x: 0, y: 0}}
      style={[StyleSheet.absoluteFill, styles.round]}
    />
  );
}

const styles = StyleSheet.create({round: {borderRadius: radius[16]}});

export const PromoCard = Object.assign(_PromoCard, {
  Button: PromoCardButton,
  CloseButton: PromoCardCloseButton,
  Gradient: PromoCardGradient,
});
