import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {BottomSheet, Button, ignoreDoublePress, Toast, XStack} from '@/ui';

import {Confetti} from './Confetti';
import {useOpenWhenIdle} from './useOpenWhenIdle';

interface CelebrationSheetProps {
  /** Whether there is something to celebrate. The sheet opens at the next quiet moment. */
  isDue: boolean;
  /** While it holds, the sheet doesn't open; one that is open stays. */
  isUncertain?: boolean;
  onOpen?: () => void;
  /** Called when the client has closed the sheet, and not when nothing is due any more. */
  onDismiss: () => void;
  /** The encouraging button, which leads to what is due next. */
  buttonText: string;
  onPress: () => void;
  /** Confetti flies over the app behind the sheet. */
  hasConfetti?: boolean;
  /** What the client can share as a picture. */
  children: ReactNode;
}

/** The sheet that congratulates the client. It opens by itself, but never over something that the client is doing. */
export function CelebrationSheet({
  isDue,
  isUncertain = false,
  onOpen,
  onDismiss,
  buttonText,
  onPress,
  hasConfetti = false,
  children,
}: CelebrationSheetProps) {
  const {t} = useMobileTranslation();
  const {isOpen, endTurn} = useOpenWhenIdle(isDue, isUncertain);
  const picture = useRef<View>(null);
  const [isSharing, setIsSharing] = useState(false);

  const reportOpen = useEffectEvent(() => onOpen?.());
  useEffect(() => {
    if (!isOpen) return;
    Toast.hideSuccesses();
    reportOpen();
  }, [isOpen]);

  // The kit also reports a sheet that its owner has closed.
  const close = () => {
    if (!isOpen) return;
    onDismiss();
    endTurn();
  };

  const press = () => {
    onPress();
    // It would skip what comes next.
    ignoreDoublePress();
  };

  const share = async () => {
    if (!picture.current) return;
    setIsSharing(true);
    try {
      const {sharePicture} = await import('@/platform/sharePicture');
      await sharePicture(picture.current);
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
      <View ref={picture} collapsable={false} style={styles.picture}>
        {children}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  // As wide as the sheet, so that the picture has a margin.
  picture: {marginHorizontal: -16, marginBottom: -16, padding: 16, borderRadius: 24, backgroundColor: 'white'},
});
