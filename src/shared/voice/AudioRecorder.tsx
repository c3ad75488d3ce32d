/*
 * Lets the user record a voice memo, then either previews it or hands it over at once.
 * `useAudioRecorder` owns the recording and the microphone permission, and its `recordingUri`
 * drives the flow: without one the record button is shown, and once it is set the preview appears
 * or, with `finishOnStop`, an effect passes it to the parent. A parent can also stop the recording
 * through the ref.
 */
import {type Ref, useEffect, useImperativeHandle} from 'react';

import {openAppDeviceSettings} from '@/core/openAppDeviceSettings';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMessengerTranslation} from '@/i18n';
import {Button, Text, useTheme, XStack, YStack} from '@/ui';
import type {StackProps} from '@/ui/layout/Stack';

import {AudioPlayer} from './AudioPlayer';
import {RecordButton} from './RecordButton';
import {type RecordingState, useAudioRecorder} from './useAudioRecorder';

/**
 * Shared by the empty placeholder and the recorder, so the layout doesn't jump when the permission
 * arrives. The permission message uses it as a minimum, because its text may need more room.
 */
const HEIGHT = 160;

export interface AudioRecorderHandle {
  stopRecording: () => void;
  /**
   * Read this when it is needed. A change updates the handle but doesn't render the parent again.
   */
  isRecording: boolean;
}

interface AudioRecorderProps {
  ref?: Ref<AudioRecorderHandle>;
  onFinishRecording: (uri: string) => void;
  /** The memo is being uploaded or sent. */
  isLoading?: boolean;
  /** Calls `onFinishRecording` immediately, without a preview. */
  finishOnStop?: boolean;
  /** Stores the recording outside this component, so that it survives unmounting. */
  recordingState?: RecordingState;
  containerProps?: StackProps;
}

/** Records a voice memo with a preview before sending. */
export function AudioRecorder({
  ref,
  onFinishRecording,
  isLoading = false,
  finishOnStop = false,
  recordingState,
  containerProps,
}: AudioRecorderProps) {
  const {t} = useMessengerTranslation();
  const {recordingUri, isRecording, permission, clearRecording, ...recorder} = useAudioRecorder(recordingState);
  const {stopRecording} = recorder;
  // Must stay above the early returns, like the other hooks. The handle is therefore also attached
  // while the permission is unknown or denied.
  useImperativeHandle(ref, () => ({stopRecording, isRecording}), [stopRecording, isRecording]);

  const finish = useLatestCallback(onFinishRecording);
  // Depends on `finish` because an inline `onFinishRecording` in the dependencies would rerun this
  // on each parent render and deliver the same URI again.
  useEffect(() => {
    if (finishOnStop && recordingUri) finish(recordingUri);
  }, [finishOnStop, recordingUri, finish]);

  // Avoid a flash: the permission is usually known.
  if (!permission) return <YStack width="100%" height={HEIGHT} {...containerProps} />;
  if (!permission.granted) {
    return (
      <YStack width="100%" minHeight={HEIGHT} p="$16" gap="$12" ai="center" jc="center" {...containerProps}>
        <Text textAlign="center">{t('conversation.no_audio_permission')}</Text>
        <Button text={t('open_settings')} colorVariant="ghost" size="md" onPress={() => openAppDeviceSettings()} />
      </YStack>
    );
  }
  // With `finishOnStop`, the area keeps its height but stays empty as long as a URI is set.
  return (
    <YStack width="100%" height={HEIGHT} px="$16" jc="center" backgroundColor="$surfacePrimary" {...containerProps}>
      {!recordingUri && <RecordButton {...recorder} isRecording={isRecording} startIcon="microphone" />}
      {recordingUri && !finishOnStop && (
        <Preview
          uri={recordingUri}
          isLoading={isLoading}
          onCancel={clearRecording}
          onSend={() => onFinishRecording(recordingUri)}
        />
      )}
    </YStack>
  );
}

interface PreviewProps {
  uri: string;
  isLoading: boolean;
  onCancel: () => void;
  onSend: () => void;
}

/**
 * Both buttons are disabled while loading, so the memo can't be sent twice or discarded during the
 * upload. Playback stays available.
 */
function Preview({uri, isLoading, onCancel, onSend}: PreviewProps) {
  const {t} = useMessengerTranslation();
  const {chatBubbleBackground} = useTheme().color;
  return (
    <YStack gap="$16">
      <AudioPlayer source={{uri}} backgroundColor={chatBubbleBackground.val} />
      <XStack gap="$12">
        <Button fill text={t('cancel')} colorVariant="secondary" disabled={isLoading} onPress={onCancel} />
        <Button fill text={t('send')} disabled={isLoading} onPress={onSend} />
      </XStack>
    </YStack>
  );
}
