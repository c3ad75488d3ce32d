import {type ReactNode, useEffect} from 'react';
import {Pressable, StyleSheet} from 'react-native';
import {useDerivedValue} from 'react-native-reanimated';

import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {useSharedValueState} from '../model/useSharedValueState';
import {commitTypedValue} from '../set-card/commitTypedValue';
import {useEndOfTour} from '../tour/useEndOfTour';
import {Controls} from './Controls';

const HIDE_AFTER_MS = 4000;

/** A tap anywhere on the media shows and hides the slide's controls. Those of the media itself are the `children`. */
export function VideoOverlay({children}: {children?: ReactNode}) {
  const {overlayState} = useTrainingSetSlideContext();
  const {endTour} = useEndOfTour();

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

/** Clears the view of a video that plays. */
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
  // In the middle of the lower half, clear of the buttons at the side.
  controls: {position: 'absolute', top: '75%', marginTop: -32, alignSelf: 'center'},
});
