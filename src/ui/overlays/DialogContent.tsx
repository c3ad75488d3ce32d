import {transparentize} from 'color2k';
import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {Button, type ButtonProps} from '../buttons/Button';
import {ScrollView} from '../layout/ScrollView';
import {Stack, XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {useColors} from '../theme/VexiaThemeProvider';

export interface DialogOptions {
  title?: string;
  description?: string;
  variant?: 'default' | 'destructive';
  submitLabel?: string;
  onSubmit?: () => void;
  /** Without it there is no cancel button. */
  cancelLabel?: string;
  onCancel?: () => void;
  cancelButtonVariant?: ButtonProps['colorVariant'];
  submitButtonLoading?: boolean;
  /** At the top of the card, from edge to edge. */
  header?: ReactNode;
}

const BETWEEN = 12;

/** Half the row. Where a label needs more, both buttons take a row each, the one that submits above. */
function ButtonPlace({children}: {children: ReactNode}) {
  return (
    <Stack minWidth="50%" maxWidth="100%" flexGrow={1} p={BETWEEN / 2}>
      {children}
    </Stack>
  );
}

/** The dimmed layer and the card of a dialog, for callers that place it themselves. */
export function DialogContent({
  title,
  description,
  variant = 'default',
  submitLabel,
  onSubmit,
  cancelLabel,
  onCancel,
  cancelButtonVariant = 'secondary',
  submitButtonLoading = false,
  header,
}: DialogOptions) {
  const {surfaceInvert} = useColors();
  return (
    <Stack
      style={StyleSheet.absoluteFill}
      justifyContent="center"
      py="$32"
      backgroundColor={transparentize(surfaceInvert, 0.6)}
    >
      <YStack backgroundColor="$surfacePrimary" borderRadius="$24" mx="$16" overflow="hidden" flexShrink={1}>
        <ScrollView flexGrow={0} bounces={false}>
          {header}
          <YStack gap="$12" m="$24" mb={0}>
            {Boolean(title) && (
              <Text variant="title2" accessibilityRole="header">
                {title}
              </Text>
            )}
            {Boolean(description) && <Text variant="body2">{description}</Text>}
          </YStack>
        </ScrollView>
        <XStack m={24 - BETWEEN / 2} flexWrap="wrap-reverse">
          {Boolean(cancelLabel) && (
            <ButtonPlace>
              <Button text={cancelLabel} colorVariant={cancelButtonVariant} onPress={() => onCancel?.()} />
            </ButtonPlace>
          )}
          <ButtonPlace>
            <Button
              text={submitLabel}
              colorVariant={variant === 'destructive' ? 'negative' : 'primary'}
              loading={submitButtonLoading}
              onPress={() => onSubmit?.()}
            />
          </ButtonPlace>
        </XStack>
      </YStack>
    </Stack>
  );
}
