import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {BottomSheet, Button, XStack} from '@/ui';

import {useQuietMoment} from './useQuietMoment';

interface CelebrationSheetProps {
  /** Whether there is something to celebrate. The sheet opens at the next quiet moment. */
  isDue: boolean;
  onOpen?: () => void;
  /** Called when the client has closed the sheet, and not when nothing is due any more. */
  onDismiss: () => void;
  /** The encouraging button, which leads to what is due next. */
  buttonText: string;
  onPress: () => void;
  /** What the client can share as a picture. */
  children: ReactNode;
}

/** The sheet that congratulates the client. It opens by itself, but never over something that the client is doing. */
export function CelebrationSheet({isDue, onOpen, onDismiss, buttonText, onPress, children}: CelebrationSheetProps) {
  const {t} = useMobileTranslation();
  const {isOpen, endTurn} = useQuietMoment(isDue);
  const picture = useRef<View>(null);
  const [isSharing, setIsSharing] = useState(false);

  const reportOpen = useEffectEvent(() => onOpen?.());
  useEffect(() => {
    if (isOpen) reportOpen();
  }, [isOpen]);

  // The kit also reports a sheet that its owner has closed.
  const close = () => {
    if (!isOpen) return;
    onDismiss();
    endTurn();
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
      button={
        <XStack gap="$8">
          <Button colorVariant="positive" fill text={buttonText.trim()} onPress={onPress} />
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

const styles = StyleSheet.create({picture: {borderRadius: 24, backgroundColor: 'white'}});
