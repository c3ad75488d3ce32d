/*
 * Opens a bottom sheet with an audio recorder and hands the finished recording to the parent as
 * picked media. The recorder is mounted only while the sheet is open, so each opening starts with
 * a new one. Finishing closes the sheet directly, without the confirmation.
 */
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import type {PickedMedia} from '@/shared/media';
import {AudioRecorder, type AudioRecorderHandle} from '@/shared/voice';
import {BottomSheet, Button, Dialog} from '@/ui';

interface AddAudioButtonProps {
  isDisabled: boolean;
  onSelect: (media: PickedMedia) => void;
}

/** Closing the sheet while recording asks for confirmation. */
export function AddAudioButton({isDisabled, onSelect}: AddAudioButtonProps) {
  const {t} = useMobileTranslation({keyPrefix: 'groups'});
  const [isOpen, setIsOpen] = useState(false);
  // The setter serves as the ref, so the component renders again when the handle arrives and when
  // it becomes null on unmount. A plain ref would not update `onCloseAttempt`.
  const [recorder, setRecorder] = useState<AudioRecorderHandle | null>(null);
  const close = () => setIsOpen(false);
  const confirmStop = () =>
    Dialog.show({
      variant: 'destructive',
      title: t('stop_recording'),
      description: t('stop_recording_confirmation'),
      submitLabel: t('stop_recording'),
      cancelLabel: t('continue_recording'),
      onSubmit: close,
    });
  const finish = (uri: string) => {
    close();
    // The recording has no separate preview, so both fields get the same file.
    onSelect({type: 'audio', uri, previewUrl: uri});
  };
  return (
    <>
      <Button
        colorVariant="secondary"
        jc="flex-start"
        startComponent={<Button.Icon name="MicrophoneIcon" />}
        text={t('add_audio')}
        disabled={isDisabled}
        onPress={() => setIsOpen(true)}
      />
      <BottomSheet
        open={isOpen}
        onClose={close}
        onCloseAttempt={recorder?.isRecording ? confirmStop : undefined}
        accessibilityLabel={t('add_audio')}
      >
        {isOpen && <AudioRecorder ref={setRecorder} finishOnStop onFinishRecording={finish} />}
      </BottomSheet>
    </>
  );
}
