/*
 * Draws the composer's icon buttons and the wrapper that collapses them. They hold no state: the
 * parent decides what is open, disabled or expanded, and the buttons report presses. Since they
 * show icons alone, each gets a translated label for screen readers.
 */
import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {Icon} from '@/ui';
import {keepsFieldFocused} from '@/ui/controls/keyboard';
import {ButtonsWrapper, textInputHeight} from '@/ui/messenger';

import {IconButton} from '../IconButton';

interface SendButtonProps {
  disabled: boolean;
  sendMessage: () => void;
  testID?: string;
}

/**
 * The button has the text input's height, which keeps it level with a single line of text. While
 * disabled, it stays visible in a paler colour.
 */
export function SendButton({disabled, sendMessage, testID}: SendButtonProps) {
  const {t} = useMessengerTranslation();
  return (
    <IconButton
      icon={<Icon name="SendMessageIcon" size="$32" color={disabled ? '$textTertiary' : '$buttonPositive'} />}
      aria-label={t('send')}
      disabled={disabled}
      onPress={sendMessage}
      testID={testID}
      style={styles.send}
      {...keepsFieldFocused}
    />
  );
}

interface PressProps {
  onPress: () => void;
}

export function AttachButton({onPress}: PressProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation.chat'});
  return (
    <IconButton
      icon={<Icon name="PlusLargeIcon" size="$20" />}
      aria-label={t('attach_photo_or_video')}
      onPress={onPress}
    />
  );
}

/**
 * isOpen is optional because the video button doesn't report whether its recorder is open.
 */
interface RecorderButtonProps {
  toggleRecorder: () => void;
  isOpen?: boolean;
}

/**
 * The same press opens and closes the recorder, so aria-expanded is what tells a screen reader
 * which of the two comes next.
 */
export function MemoButton({toggleRecorder, isOpen}: RecorderButtonProps) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  return (
    <IconButton
      icon={<Icon name="MicrophoneIcon" size="$20" />}
      aria-label={t('record_voice_memo')}
      aria-expanded={isOpen}
      onPress={toggleRecorder}
    />
  );
}

export function VideoButton({toggleRecorder}: RecorderButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <IconButton
      icon={<Icon name="RecordIcon" size="$20" />}
      aria-label={t('record_a_video')}
      onPress={toggleRecorder}
    />
  );
}

/**
 * aria-expanded is fixed to false because this button exists only while the options are collapsed;
 * expanding replaces it with the options themselves.
 */
function ExpandButton({onPress}: PressProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  return (
    <IconButton
      icon={<Icon name="ChevronRightIcon" size="$20" />}
      aria-label={t('attachment')}
      aria-expanded={false}
      onPress={onPress}
    />
  );
}

/**
 * While collapsed, the children aren't rendered at all, so any state they hold is lost. Whatever
 * must survive typing belongs in the parent or the draft.
 */
interface OptionsWrapperProps {
  isOptionsExpanded: boolean;
  onExpandOptions: () => void;
  children: ReactNode;
}

/** Collapses to one button while the user is typing. */
export const OptionsWrapper = ({isOptionsExpanded, onExpandOptions, children}: OptionsWrapperProps) =>
  isOptionsExpanded ? (
    <ButtonsWrapper>{children}</ButtonsWrapper>
  ) : (
    <ButtonsWrapper marginHorizontal={0}>
      <ExpandButton onPress={onExpandOptions} />
    </ButtonsWrapper>
  );

const styles = StyleSheet.create({send: {height: textInputHeight}});
