import {type ReactNode, useEffect} from 'react';
import {Pressable, StyleSheet} from 'react-native';
import {useDerivedValue} from 'react-native-reanimated';

import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {useEndTour} from '../model/useEndTour';
import {useSharedValueState} from '../model/useSharedValueState';
import {commitTypedValue} from '../set-card/commitTypedValue';
import {Controls} from './Controls';

const HIDE_AFTER_MS = 4000;

/** A tap on the video or image toggles the slide's controls. `children` are the controls of the video itself. */
export function VideoOverlay({children}: {children?: ReactNode}) {
  const {overlayState} = useTrainingSetSlideContext();
  const {endTour} = useEndTour();

  const toggleOverlay = () => {
    endTour();
    commitTypedValue();
    const state = overlayState.get();
    if (state !== 'visible-locked') overlayState.set(state === 'visible' ? 'hidden' : 'visible');
  };
  return (
    <>
      <Pressable
        testID="VideoOverlay"
        accessible={false}
        tabIndex={-1}
        onPress={toggleOverlay}
        style={StyleSheet.absoluteFill}
      />
      {children && <Controls style={styles.controls}>{children}</Controls>}
    </>
  );
}

/** Hides the controls while the video plays. */
export function useAutoHideOverlay(isPlaying: boolean) {
  const {overlayState} = useTrainingSetSlideContext();
  const isVisible = useSharedValueState(useDerivedValue(() => overlayState.get() === 'visible'));
  useEffect(() => {
    if (!isPlaying || !isVisible) return;
    const timer = setTimeout(() => {
      if (overlayState.get() === 'visible') overlayState.set('hidden');
    }, HIDE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isPlaying, isVisible, overlayState]);
}

const styles = StyleSheet.create({
  // In the middle of the lower half, so that they don't overlap the buttons at the side.
  controls: {position: 'absolute', top: '75%', marginTop: -32, alignSelf: 'center'},
});
