import {useStore} from 'jotai';

import {useTrainingSetSlideContext, useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';

/**
 * Seeks to a position in milliseconds. Also updates the displayed time, because a paused video doesn't report its
 * position.
 */
export function useSeekVideo() {
  const store = useStore();
  const {videoTimeAtom} = useTrainingSetSlideContext();
  const {videoInstance} = useTrainingSetSlideVideoInstance();
  return (millis: number) => {
    const {duration} = store.get(videoTimeAtom);
    const position = Math.max(0, Math.min(millis, duration));
    videoInstance?.setPosition(position);
    store.set(videoTimeAtom, {position, duration});
  };
}
