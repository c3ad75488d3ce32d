import {useStore} from 'jotai';

import {useTrainingSetSlideContext, useTrainingSetSlideVideoInstance} from '../model/TrainingSetSlideContext';

/** Winds the slide's video to a time in milliseconds. A paused video doesn't tell where it stands, so it's noted here. */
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
