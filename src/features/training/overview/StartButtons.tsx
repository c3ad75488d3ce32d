/*
 * Shows the footer buttons that start, resume or restart a session. Both buttons lead to begin, a
 * restart after a confirmation dialog. From there the session starts directly, or a sheet for
 * choosing the tracker mode opens first and its button starts the session. As the sheet's button
 * is pressed later, isRestart keeps which of the two ways led there.
 */
import {useState} from 'react';

import {useCoachFeatures, useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {BottomSheet, Button, Dialog} from '@/ui';
import {useFooterButtonInset} from '@/ui/inputs/useFooterButtonInset';

import {FadingFooter} from '../slides/FadingFooter';
import {TrainingSettings} from './TrainingSettings';
import {type StartOptions, useStartSession} from './useStartSession';

/**
 * This isn't passed to the buttons, so it has to be kept equal to their real height. When paused,
 * the content needs 2 × 48 + 12 = 108, otherwise 48.
 */
const BUTTON_HEIGHT = 48;
const BUTTON_GAP = 12;

/** The content behind the buttons needs this much padding. */
export const getStartButtonsHeight = (isPaused: boolean) => (isPaused ? 2 * BUTTON_HEIGHT + BUTTON_GAP : BUTTON_HEIGHT);

export function StartButtons({session, isPaused}: StartOptions) {
  const {t} = useMobileTranslation();
  const {newTrainingTracker} = useCoachFeatures();
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  const bottom = useFooterButtonInset();
  const {startSession} = useStartSession({session, isPaused});
  const [isModeSheetOpen, setIsModeSheetOpen] = useState(false);
  const [isRestart, setIsRestart] = useState(false);

  // The sheet is skipped without the new tracker or when the user's choice is remembered. Missing
  // settings count as not remembered, so the sheet opens. Closing it starts nothing, but a mode
  // picked in it is already saved.
  const begin = (start: {isRestart: boolean}) => {
    if (!newTrainingTracker || trainingTrackerSettings?.rememberTrackerMode) return startSession(start);
    setIsRestart(start.isRestart);
    setIsModeSheetOpen(true);
  };
  const confirmRestart = () =>
    Dialog.show({
      title: t('workouts.start_new_session'),
      description: t('workouts.start_new_session_description'),
      submitLabel: t('common.start'),
      // Goes through begin as well, so that a restart also offers the choice of mode.
      onSubmit: () => begin({isRestart: true}),
      cancelLabel: t('common.cancel'),
    });

  return (
    <>
      <FadingFooter pb={bottom} gap={BUTTON_GAP}>
        <Button
          text={isPaused ? t('workouts.resume_session') : t('workouts.start_session')}
          onPress={() => begin({isRestart: false})}
        />
        {isPaused && (
          <Button colorVariant="secondary" text={t('workouts.start_new_session')} onPress={confirmRestart} />
        )}
      </FadingFooter>
      <BottomSheet
        open={isModeSheetOpen}
        onClose={() => setIsModeSheetOpen(false)}
        button={
          <BottomSheet.Button
            text={t('workouts.start_session')}
            onPress={() => {
              setIsModeSheetOpen(false);
              startSession({isRestart});
            }}
          />
        }
      >
        <TrainingSettings variant="select-mode" />
      </BottomSheet>
    </>
  );
}
