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
  /** Called when the sheet has left the screen, however it was closed. Set `open` to false there. */
  onClose: () => void;
  /**
   * As tall as its content; tall from the start; or a snippet that peeks out of the bottom edge, can be pulled up, and
   * closes by its owner or the back button alone. The screen behind a snippet stays alive: put it last in the screen's root.
   */
  variant?: 'responsive' | 'snippet' | 'fullscreen';
  title?: TextContent;
  /** Buttons that stay at the bottom edge. */
  button?: ReactNode;
  showHandle?: boolean;
  /** Closes every other bottom sheet when it opens. */
  alone?: boolean;
  /** While given, the user can't close the sheet: a press outside and the back button call this instead. */
  onCloseAttempt?: () => void;
  /** Below a content without buttons. */
  spaceBelow?: number;
  /** What a screen reader calls a sheet without a title. */
  accessibilityLabel?: string;
  children?: ReactNode;
}

const events = createEvents<{openAlone: (opener: string) => void}>();

/** What the user has closed stays closed until its owner has turned `open` off and on again. */
function useDismissal(open: boolean, alone: boolean) {
  const [isDismissed, setIsDismissed] = useState(false);
  if (!open && isDismissed) setIsDismissed(false);
  const id = useId();
  useEvents(events, {openAlone: opener => setIsDismissed(current => current || opener !== id)});
  useEffect(() => {
    if (open && alone) events.emit('openAlone', id);
  }, [open, alone, id]);
  return {isOpen: open && !isDismissed, dismiss: () => setIsDismissed(true)};
}

/** A sheet that slides up over the screen, with scrolling content. */
export function BottomSheet({
  open,
  onClose,
  variant = 'responsive',
  title,
  button,
  showHandle = true,
  alone = false,
  onCloseAttempt,
  spaceBelow = 100,
  accessibilityLabel,
  children,
}: BottomSheetProps) {
  const {isOpen, dismiss} = useDismissal(open, alone);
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
      closesByPressOutside={!isSnippet}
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
