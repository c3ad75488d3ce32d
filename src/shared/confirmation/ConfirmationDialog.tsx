import {type ComponentProps, type ReactNode, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {KeyboardAvoidingView} from 'react-native-keyboard-controller';
import Animated from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {ScrollView, XStack, YStack} from '@/ui';
import {Checkbox} from '@/ui/controls/Checkbox';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyButton, LegacyIconButton, LegacyText} from '@/ui/legacy';
import {Backdrop} from '@/ui/overlays/Backdrop';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';
import {useFade} from '@/ui/overlays/useFade';

export interface ConfirmationDialogOptions {
  headerText?: string;
  /** Draws the header in place of the title. */
  headerComponent?: (title: string | undefined) => ReactNode;
  bodyText?: string;
  /** Taken before `bodyText`. */
  children?: ReactNode;
  onConfirm: () => void;
  onCancel?: () => void;
  onDismiss?: () => void;
  confirmButtonText?: string;
  /** Replaces the whole look of the confirm button: `{colorScheme: 'red'}` for what can't be undone. */
  confirmButtonProps?: ComponentProps<typeof LegacyButton>;
  cancelButtonText?: string;
  closeOnClickOutside?: boolean;
  showCloseButton?: boolean;
  showFooterIcon?: boolean;
  footerIcon?: ReactNode;
  /** Offers to remember a confirmed choice on the phone, under this key. */
  rememberSelectionStorageKey?: string;
}

interface ConfirmationDialogProps extends ConfirmationDialogOptions {
  visible: boolean;
}

/** A question that its caller shows and hides. Most callers want `useConfirmationDialog`. */
export function ConfirmationDialog({visible, closeOnClickOutside = true, onCancel, ...props}: ConfirmationDialogProps) {
  const {isDrawn, fadeStyle} = useFade(visible);
  if (!isDrawn) return null;
  return (
    <OverlayLayer isOpen={visible} onRequestClose={onCancel}>
      <Animated.View style={[styles.dimmed, fadeStyle]} pointerEvents={visible ? 'auto' : 'none'}>
        <KeyboardAvoidingView behavior="padding" style={styles.centred}>
          <Backdrop testID="CONFIRMATION_DIALOG_OUTSIDE" onPress={closeOnClickOutside ? onCancel : undefined} />
          <Card {...props} onCancel={onCancel} />
        </KeyboardAvoidingView>
      </Animated.View>
    </OverlayLayer>
  );
}

const defaultConfirmButtonProps = {colorScheme: 'primary', _text: {color: 'text.onPrimary'}} as const;

function Card({
  headerText,
  headerComponent,
  bodyText,
  children: body = bodyText,
  onConfirm,
  onCancel,
  onDismiss,
  confirmButtonText,
  confirmButtonProps = defaultConfirmButtonProps,
  cancelButtonText,
  showCloseButton = true,
  showFooterIcon = false,
  footerIcon,
  rememberSelectionStorageKey: rememberKey,
}: ConfirmationDialogOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [isRemembered, setIsRemembered] = useState(false);
  const toggleRemembered = () => setIsRemembered(!isRemembered);

  const confirm = () => {
    if (rememberKey) keyValueStore.set(rememberKey, String(isRemembered));
    onConfirm();
  };

  return (
    <View style={styles.card}>
      <XStack ai="center" jc="space-between" gap="$8">
        {headerComponent ? (
          headerComponent(headerText)
        ) : (
          <LegacyText variant="h5" flexShrink={1} accessibilityRole="header">
            {headerText}
          </LegacyText>
        )}
        {showCloseButton && (
          <LegacyIconButton icon="close" onPress={onDismiss} {...getAccessibilityProps('button', 'close')} />
        )}
      </XStack>
      {Boolean(body) && (
        <ScrollView flexGrow={0} flexShrink={1} bounces={false}>
          {typeof body === 'string' ? <LegacyText variant="body1">{body}</LegacyText> : body}
        </ScrollView>
      )}
      {rememberKey && (
        <XStack ai="center" gap="$12">
          <Checkbox checkState={isRemembered} onChange={toggleRemembered} accessibilityLabel={t('do_not_show_again')} />
          <LegacyText flexShrink={1} onPress={toggleRemembered}>
            {t('do_not_show_again')}
          </LegacyText>
        </XStack>
      )}
      <XStack ai="center" jc="space-between" gap="$8">
        {showFooterIcon ? footerIcon : null}
        <YStack f={1} flexDirection="row" flexWrap="wrap" jc="flex-end" gap="$8">
          {onCancel && (
            <LegacyButton variant="ghost" colorScheme="gray" onPress={onCancel}>
              {cancelButtonText ?? t('cancel')}
            </LegacyButton>
          )}
          <LegacyButton {...confirmButtonProps} onPress={confirm}>
            {confirmButtonText ?? t('confirm')}
          </LegacyButton>
        </YStack>
      </XStack>
    </View>
  );
}

const styles = StyleSheet.create({
  // oxlint-disable-next-line vexia/no-raw-colors -- black on every brand
  dimmed: {...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.3)'},
  centred: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 32},
  card: {width: '80%', flexShrink: 1, borderRadius: 4, padding: 16, gap: 16, backgroundColor: 'white'},
});
