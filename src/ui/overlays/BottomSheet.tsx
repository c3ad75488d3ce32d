import {transparentize} from 'color2k';
import {type ReactNode, useEffect, useId, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {createEvents, useEvents} from '@/core/events';

import {Button} from '../buttons/Button';
import {Stack, YStack} from '../layout/Stack';
import {Text, type TextContent} from '../text/Text';
import {useColors} from '../theme/VexiaThemeProvider';
import {ModalSheet} from './ModalSheet';
import {useBottomSheetStyle} from './useBottomSheetStyle';

interface BottomSheetProps {
  open: boolean;
  /** Called after the closing animation, however the sheet was closed. Set `open` to false here. */
  onClose: () => void;
  /**
   * `responsive` is as tall as its content, `fullscreen` always tall. A `snippet` shows only its top until the user
   * pulls it up, leaves the screen behind usable, and closes only with the back button or through `open`. Render a
   * snippet last in the screen's root view.
   */
  variant?: 'responsive' | 'snippet' | 'fullscreen';
  title?: TextContent;
  /** Buttons fixed to the bottom edge. */
  button?: ReactNode;
  showHandle?: boolean;
  closesOthers?: boolean;
  /** Prevents the user from closing the sheet. Called instead when they press outside or use the back button. */
  onCloseAttempt?: () => void;
  /** Bottom padding of sheets without a `button`. */
  spaceBelow?: number;
  /** For sheets without a title. */
  accessibilityLabel?: string;
  children?: ReactNode;
}

const events = createEvents<{closeOthers: (opener: string) => void}>();

/** After the user has closed the sheet, it stays closed until `open` was set to false and true again. */
function useDismissal(open: boolean, closesOthers: boolean) {
  const [isDismissed, setIsDismissed] = useState(false);
  if (!open && isDismissed) setIsDismissed(false);
  const id = useId();
  useEvents(events, {closeOthers: opener => setIsDismissed(current => current || opener !== id)});
  useEffect(() => {
    if (open && closesOthers) events.emit('closeOthers', id);
  }, [open, closesOthers, id]);
  return {isOpen: open && !isDismissed, dismiss: () => setIsDismissed(true)};
}

export function BottomSheet({
  open,
  onClose,
  variant = 'responsive',
  title,
  button,
  showHandle = true,
  closesOthers = false,
  onCloseAttempt,
  spaceBelow = 100,
  accessibilityLabel,
  children,
}: BottomSheetProps) {
  const {isOpen, dismiss} = useDismissal(open, closesOthers);
  const colors = useColors();
  const {style, handleIndicatorStyle} = useBottomSheetStyle();
  const bottomInset = Math.max(useSafeAreaInsets().bottom, 16);
  const isSnippet = variant === 'snippet';
  return (
    <ModalSheet
      open={isOpen}
      inPlace={isSnippet}
      accessibilityLabel={accessibilityLabel}
      onDismiss={onCloseAttempt ?? dismiss}
      onClosed={onClose}
      snapPoints={isSnippet ? [button ? 165 : 80 + bottomInset, 'content'] : ['content']}
      height={variant === 'fullscreen' ? '85%' : undefined}
      canDragToClose={!isSnippet && !onCloseAttempt}
      closesOnPressOutside={!isSnippet}
      dimmedFrom={isSnippet ? 1 : 0}
      dimColor={transparentize(colors.black, 0.7)}
      style={style}
      header={
        <>
          {showHandle ? <View style={[styles.handle, handleIndicatorStyle]} /> : <View style={styles.noHandle} />}
          {title}
        </>
      }
      footer={
        button && (
          <YStack backgroundColor="$white" pt="$16" px="$16" pb={bottomInset} gap="$8">
            {button}
          </YStack>
        )
      }
    >
      <Stack px="$16" pb={button ? '$16' : spaceBelow}>
        {children}
      </Stack>
    </ModalSheet>
  );
}

function Title({title}: {title: TextContent}) {
  return (
    <Text variant="title1" px="$16" mb="$16" accessibilityRole="header">
      {title}
    </Text>
  );
}

BottomSheet.Title = Title;
BottomSheet.Button = Button;

const styles = StyleSheet.create({
  handle: {width: 32, height: 4, borderRadius: 2, alignSelf: 'center', marginVertical: 10},
  noHandle: {height: 24},
});
