/*
 * Shows a card over the screen that asks the user to confirm or cancel. The outer component
 * handles visibility, fading and presses outside, and the inner card handles the texts, the
 * checkbox and the buttons. The parent owns `visible`: a press only calls a handler, and the
 * dialog stays open until the parent changes the prop. The remembered choice is only written here,
 * and `showConfirmationDialog` reads it to skip the dialog.
 */
import {type ComponentProps, type ReactNode, useState} from 'react';
import {StyleSheet} from 'react-native';
import {KeyboardAvoidingView} from 'react-native-keyboard-controller';
import Animated from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Button, IconButton, ScrollView, Stack, Text, XStack, YStack} from '@/ui';
import {Checkbox} from '@/ui/controls/Checkbox';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import type {LegacyButton} from '@/ui/legacy';
import {Backdrop} from '@/ui/overlays/Backdrop';
import {DialogButtons, DialogCard, useDialogBackground} from '@/ui/overlays/DialogCard';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';
import {useFade} from '@/ui/overlays/useFade';

export interface ConfirmationDialogOptions {
  headerText?: string;
  /** Replaces the title. */
  headerComponent?: (title: string | undefined) => ReactNode;
  bodyText?: string;
  /** Replaces `bodyText`. */
  children?: ReactNode;
  /**
   * Called after the checkbox choice has been stored. The handler has to close the dialog itself,
   * unless the provider does so.
   */
  onConfirm: () => void;
  /**
   * Without it there is no "Cancel" button and a press outside does nothing. It also handles the
   * layer's request to close.
   */
  onCancel?: () => void;
  /**
   * Called by the close button only, not by "Cancel" or a press outside.
   */
  onDismiss?: () => void;
  confirmButtonText?: string;
  /** Use `{colorScheme: 'red'}` for actions that can't be undone. */
  confirmButtonProps?: Pick<ComponentProps<typeof LegacyButton>, 'colorScheme' | 'isDisabled' | 'isLoading'>;
  cancelButtonText?: string;
  /**
   * True by default. False only affects presses outside: the "Cancel" button and the layer's
   * request to close still call `onCancel`.
   */
  closeOnClickOutside?: boolean;
  /**
   * True by default, but dialogs opened with `useConfirmationDialog` never have the button, as the
   * provider sets this to false.
   */
  showCloseButton?: boolean;
  /**
   * The icon needs both this and `footerIcon`.
   */
  showFooterIcon?: boolean;
  footerIcon?: ReactNode;
  /** Adds a "Do not show again" checkbox, stored on the phone under this key. */
  rememberSelectionStorageKey?: string;
}

interface ConfirmationDialogProps extends ConfirmationDialogOptions {
  visible: boolean;
}

/** The controlled dialog. Usually, use `useConfirmationDialog` instead. */
export function ConfirmationDialog({visible, closeOnClickOutside = true, onCancel, ...props}: ConfirmationDialogProps) {
  // `isRendered` and not `visible` decides whether anything is rendered. If the dialog is still
  // there once `visible` is false, `pointerEvents` keeps its buttons from being pressed again.
  const {isRendered, fadeStyle} = useFade(visible);
  const backgroundColor = useDialogBackground();
  // Must stay below the hooks, which React needs to run in the same order in every render.
  if (!isRendered) return null;
  return (
    <OverlayLayer isOpen={visible} onRequestClose={onCancel}>
      <Animated.View
        style={[StyleSheet.absoluteFill, {backgroundColor}, fadeStyle]}
        pointerEvents={visible ? 'auto' : 'none'}
      >
        <KeyboardAvoidingView behavior="padding" style={styles.centred}>
          <Backdrop testID="CONFIRMATION_DIALOG_OUTSIDE" onPress={closeOnClickOutside ? onCancel : undefined} />
          <Card {...props} onCancel={onCancel} />
        </KeyboardAvoidingView>
      </Animated.View>
    </OverlayLayer>
  );
}

/**
 * Colour schemes that give the confirm button its `negative` variant. The type `unknown[]` lets
 * `includes` accept any scheme, even undefined, which leads to `primary`.
 */
const DESTRUCTIVE: unknown[] = ['red', 'error', 'danger'];

/**
 * `bodyText` is the default of `children`, so it only steps in when `children` is undefined:
 * passing null shows no body at all. A body that is a string is wrapped in `Text`, as React Native
 * can't render bare strings in other views, and anything else is rendered as it is.
 */
function Card({
  headerText,
  headerComponent,
  bodyText,
  children: body = bodyText,
  onConfirm,
  onCancel,
  onDismiss,
  confirmButtonText,
  confirmButtonProps: {colorScheme, isDisabled, isLoading} = {},
  cancelButtonText,
  showCloseButton = true,
  showFooterIcon = false,
  footerIcon,
  rememberSelectionStorageKey: rememberKey,
}: ConfirmationDialogOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  // Starts unticked on each mount, whatever is stored, so confirming without touching the box
  // stores "false".
  const [isRemembered, setIsRemembered] = useState(false);
  const toggleRemembered = () => setIsRemembered(!isRemembered);

  // Stores the choice before calling the handler, so that a handler which asks for the same
  // confirmation again already finds it. Cancelling doesn't come through here and leaves the
  // stored value alone.
  const confirm = () => {
    if (rememberKey) keyValueStore.set(rememberKey, String(isRemembered));
    onConfirm();
  };

  return (
    <DialogCard>
      <XStack ai="center" jc="space-between" gap="$8" m="$24" mb="$12">
        {headerComponent ? (
          headerComponent(headerText)
        ) : (
          <Text variant="title2" fs={1} accessibilityRole="header">
            {headerText}
          </Text>
        )}
        {showCloseButton && (
          <IconButton icon="CloseIcon" size="sm" onPress={onDismiss} {...getAccessibilityProps('button', 'close')} />
        )}
      </XStack>
      {Boolean(body) && (
        <ScrollView flexGrow={0} flexShrink={1} bounces={false} contentContainerStyle={{px: '$24'}}>
          {typeof body === 'string' ? (
            <Text fontSize={16} lineHeight={22}>
              {body}
            </Text>
          ) : (
            body
          )}
        </ScrollView>
      )}
      {rememberKey && (
        <XStack ai="center" gap="$12" mx="$24" mt="$16">
          <Checkbox checkState={isRemembered} onChange={toggleRemembered} accessibilityLabel={t('do_not_show_again')} />
          <Text variant="body2" fs={1} onPress={toggleRemembered}>
            {t('do_not_show_again')}
          </Text>
        </XStack>
      )}
      <XStack ai="center">
        {showFooterIcon && footerIcon && <Stack ml="$24">{footerIcon}</Stack>}
        <YStack f={1}>
          <DialogButtons>
            {onCancel && <Button colorVariant="secondary" text={cancelButtonText ?? t('cancel')} onPress={onCancel} />}
            <Button
              colorVariant={DESTRUCTIVE.includes(colorScheme) ? 'negative' : 'primary'}
              text={confirmButtonText ?? t('confirm')}
              disabled={isDisabled}
              loading={isLoading}
              onPress={confirm}
            />
          </DialogButtons>
        </YStack>
      </XStack>
    </DialogCard>
  );
}

/**
 * `flex: 1` gives the container the full height, without which there would be no room to centre
 * the card in.
 */
const styles = StyleSheet.create({centred: {flex: 1, justifyContent: 'center', paddingVertical: 32}});
