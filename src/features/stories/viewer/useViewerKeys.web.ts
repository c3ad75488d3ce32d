/*
 * Listens for key presses on the whole document while the screen has focus, turning the arrows
 * into steps and Escape into a close. The listener goes away on blur.
 */
import {useFocusEffect} from '@react-navigation/native';
import {useCallback} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';

interface ViewerKeys {
  onStep: (step: 1 | -1) => void;
  onClose: () => void;
}

export function useViewerKeys({onStep, onClose}: ViewerKeys) {
  const press = useLatestCallback((event: KeyboardEvent) => {
    // An open dialog handles the keys itself.
    if (event.defaultPrevented || document.querySelector('[aria-modal=true]')) return;
    if (event.key === 'ArrowRight') onStep(1);
    else if (event.key === 'ArrowLeft') onStep(-1);
    else if (event.key === 'Escape') onClose();
    else return;
    // Reached just for the three handled keys; others keep their browser behaviour.
    event.preventDefault();
  });
  useFocusEffect(
    useCallback(() => {
      document.addEventListener('keydown', press);
      return () => document.removeEventListener('keydown', press);
    }, [press]),
  );
}
