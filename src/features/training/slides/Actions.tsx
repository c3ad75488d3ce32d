/*
 * Lays a column of icon buttons over the right side of a slide and picks those that fit its
 * exercise, the profile settings and the state of the tour. The slide comes from the exercise
 * context and the player from the set slide context, so the parent passes in only the video's
 * addresses. Controls wraps the buttons and fades them out together with the slide's overlay,
 * while the container itself lets touches through to the slide. Buttons that cover the slide with
 * a note or the session overview first store a number that is still being typed.
 */
import {useNavigation} from '@react-navigation/native';
import {useAtomValue} from 'jotai';
import {useState} from 'react';
import {StyleSheet} from 'react-native';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {CastButton, useCastMedia} from '@/shared/playback';
import {IconButton, Stack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {tourStepAtom} from '../model/tourStep';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';
import {useTrack} from '../model/useTrack';
import {commitTypedValue} from '../set-card/commitTypedValue';
import {Controls} from './Controls';
import {NoteCard} from './NoteCard';
import {useTrainingSessionScreenSessionOverviewSheet} from './TrainingSessionScreenSessionOverviewSheet';
import {TrainingSessionScreenSuperSetInfoSheet} from './TrainingSessionScreenSuperSetInfoSheet';

interface ActionsProps {
  /**
   * Both URIs go only to the cast button, so they have an effect just on slides of type Video.
   */
  videoUri: string | undefined;
  videoPosterUri: string | undefined;
}

export function Actions({videoUri, videoPosterUri}: ActionsProps) {
  const {t} = useMobileTranslation();
  const {chatEnabled} = useProfileSettings().profileSettings;
  const navigation = useNavigation();
  const track = useTrack();
  // A null step means that no tour is running. During the tour the overview button is left out.
  const isTourRunning = useAtomValue(tourStepAtom) !== null;
  const {openSheet} = useTrainingSessionScreenSessionOverviewSheet();
  // The info sheet is rendered beside Controls, not inside it, so fading out the buttons doesn't
  // fade the sheet.
  const [isInfoOpen, setIsInfoOpen] = useState(false);
  const {type, exercise} = useTrainingExerciseContext().slide;
  const {videoInstance} = useTrainingSetSlideVideoInstance();

  return (
    <Stack style={StyleSheet.absoluteFill} ai="flex-end" jc="center" pr="$24" zIndex={2} pointerEvents="box-none">
      <Controls style={styles.buttons}>
        {chatEnabled && (
          <IconButton
            icon="ChatIcon"
            size="lg"
            variant="contained"
            aria-label={t('chat_screen.chat')}
            onPress={() => {
              track('ChatViewed');
              navigation.navigate('ChatScreen');
            }}
          />
        )}
        {Boolean(exercise.id) && (
          <IconButton
            icon={<IconButton.Icon name="NoteIcon" variant={exercise.clientPrivateNote ? 'filled' : 'outlined'} />}
            size="lg"
            variant="contained"
            aria-label={t('workouts.your_note')}
            onPress={() => {
              track('ClientNoteOpened');
              // A focused number field holds its text back until blur, unmount or backgrounding.
              // Storing it before the note opens means the entry doesn't depend on the field
              // losing focus.
              commitTypedValue();
              // The element is created at the tap, so the card gets the note as it was then. Later
              // changes to the exercise don't reach its props.
              AnimatedBackdrop.show({
                content: <NoteCard exerciseId={exercise.id} clientPrivateNote={exercise.clientPrivateNote ?? ''} />,
              });
            }}
          />
        )}
        {type === ActivityType.Video && <CastSetButton videoUri={videoUri} videoPosterUri={videoPosterUri} />}
        {!isTourRunning && (
          <IconButton
            icon="OverviewIcon"
            size="lg"
            variant="contained"
            aria-label={t('workouts.session_overview')}
            onPress={() => {
              // As with the note, the typed number is stored first and the sheet opens afterwards.
              commitTypedValue();
              openSheet();
              track('OverviewSheetOpened');
            }}
          />
        )}
        {type === ActivityType.Superset && (
          <IconButton
            icon="InfoIcon"
            size="lg"
            variant="contained"
            aria-label={t('workouts.activity.type_.superset')}
            onPress={() => setIsInfoOpen(true)}
          />
        )}
        {videoInstance && (
          <IconButton
            icon="ExpandIcon"
            size="lg"
            variant="contained"
            {...getAccessibilityProps('button', 'full screen')}
            onPress={() => {
              // Full screen may be refused, which is only logged. The event is tracked without
              // waiting for the result, so it counts attempts too.
              videoInstance.presentFullscreen().catch((error: unknown) => console.warn(error));
              track('FullscreenViewed');
            }}
          />
        )}
      </Controls>
      {type === ActivityType.Superset && (
        <TrainingSessionScreenSuperSetInfoSheet open={isInfoOpen} onClose={() => setIsInfoOpen(false)} />
      )}
    </Stack>
  );
}

/** Casts the slide's video to a TV, immediately or as soon as the user has chosen one. */
function CastSetButton({videoUri = '', videoPosterUri}: ActionsProps) {
  const {textPrimary} = useColors();
  const track = useTrack();
  const {videoInstance} = useTrainingSetSlideVideoInstance();
  const {requestAutoCastMedia} = useCastMedia({
    src: videoUri,
    posterSrc: videoPosterUri,
    videoInstance,
    // There may be no player yet when casting starts; then there is nothing to pause.
    pauseVideo: () => videoInstance?.pause(),
  });
  return (
    <CastButton
      width={48}
      height={48}
      borderRadius="$16"
      bg="$buttonSecondary"
      tintColor={textPrimary}
      onTouchEnd={() => {
        track('CastButtonPressed');
        requestAutoCastMedia();
      }}
    />
  );
}

const styles = StyleSheet.create({buttons: {gap: 12}});
