import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {BottomSheet, Button, ignoreDoublePress, Toast, XStack} from '@/ui';

import {Confetti} from './Confetti';
import {useOpenWhenIdle} from './useOpenWhenIdle';

interface CelebrationSheetProps {
  /** Whether there is something to celebrate. The sheet opens as soon as the user is idle. */
  isDue: boolean;
  /** Prevents the sheet from opening, but doesn't close it. */
  isBlocked?: boolean;
  onOpen?: () => void;
  /** Called when the user closes the sheet, but not when `isDue` becomes false. */
  onDismiss: () => void;
  /** The main button, which leads to the next step. */
  buttonText: string;
  onPress: () => void;
  /** Shows confetti over the app, behind the sheet. */
  hasConfetti?: boolean;
  /** Can be shared as an image. */
  children: ReactNode;
}

/** Opens automatically, but never interrupts the user. */
export function CelebrationSheet({
  isDue,
  isBlocked = false,
  onOpen,
  onDismiss,
  buttonText,
  onPress,
  hasConfetti = false,
  children,
}: CelebrationSheetProps) {
  const {t} = useMobileTranslation();
  const {isOpen, release} = useOpenWhenIdle(isDue, isBlocked);
  const contentRef = useRef<View>(null);
  const [isSharing, setIsSharing] = useState(false);

  const reportOpen = useEffectEvent(() => onOpen?.());
  useEffect(() => {
    if (!isOpen) return;
    Toast.hideSuccesses();
    reportOpen();
  }, [isOpen]);

  // `onClose` is also called after the parent has closed the sheet.
  const close = () => {
    if (!isOpen) return;
    onDismiss();
    release();
  };

  const press = () => {
    onPress();
    // A double tap would also press the button that appears next.
    ignoreDoublePress();
  };

  const share = async () => {
    if (!contentRef.current) return;
    setIsSharing(true);
    try {
      const {sharePicture} = await import('@/platform/sharePicture');
      await sharePicture(contentRef.current);
    } catch (error) {
      console.warn(error);
      crashReports.captureException(error, {tags: {module: 'CelebrationSheet'}});
    } finally {
      setIsSharing(false);
    }
  };

  return (
    <BottomSheet
      open={isOpen}
      onClose={close}
      showHandle={false}
      title={hasConfetti && <Confetti />}
      button={
        <XStack gap="$8">
          <Button colorVariant="positive" fill text={buttonText.trim()} onPress={press} />
          <Button colorVariant="secondary" text={t('common.share')} loading={isSharing} onPress={share} />
        </XStack>
      }
    >
      <View ref={contentRef} collapsable={false} style={styles.contentRef}>
        {children}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  // As wide as the sheet, so that the shared image has a margin.
  contentRef: {marginHorizontal: -16, marginBottom: -16, padding: 16, borderRadius: 24, backgroundColor: 'white'},
});
