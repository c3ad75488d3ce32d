/*
 * Opens a card over the list to edit one slot, and swaps it for the timer while one is set. The
 * timer is in an atom outside the modal, so the row's timer icon and the card needn't pass it
 * along. Dismissing goes one step back: first from the timer, then from the card.
 */
import {useAtom} from 'jotai';
import {useState} from 'react';
import Animated, {useAnimatedStyle} from 'react-native-reanimated';

import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import type {GetPerformanceItem} from '../model/performanceItems';
import {TrainingSetExerciseCard} from '../set-card/TrainingSetExerciseCard';
import {TimerAtom} from '../timers/timerAtom';
import {TrainingSessionScreenTimer} from '../timers/TrainingSessionScreenTimer';

interface SlotModalProps {
  roundIndex: number;
  getPerformanceItem: GetPerformanceItem;
  closeModal: () => void;
}

/** The card to edit a row's values, or the timer that was opened from it. */
export function TrainingSessionHistoryScreenEditModal({isOpen, ...slot}: SlotModalProps & {isOpen: boolean}) {
  // Don't render it until it is opened: a long list has many of them.
  const [wasOpened, setWasOpened] = useState(isOpen);
  // Setting state while rendering makes React render again at once, before any children. The flag
  // is never reset, so the backdrop stays mounted after closing and just loses its content.
  if (isOpen && !wasOpened) setWasOpened(true);
  return wasOpened && <Modal isOpen={isOpen} {...slot} />;
}

function Modal({isOpen, closeModal, ...slot}: SlotModalProps & {isOpen: boolean}) {
  // Shared by the modals of all rows, so the content also depends on this modal being open.
  const [timer, setTimer] = useAtom(TimerAtom);
  return (
    <AnimatedBackdrop
      onDismiss={timer ? () => setTimer(null) : closeModal}
      content={
        isOpen && (
          <>
            {!timer && (
              <AboveKeyboard>
                <TrainingSetExerciseCard {...slot} nextRound={closeModal} />
              </AboveKeyboard>
            )}
            <TrainingSessionScreenTimer />
          </>
        )
      }
    />
  );
}

/** Centres the card above the keyboard. */
function AboveKeyboard({children}: {children: React.ReactNode}) {
  const {height} = useKeyboardAnimationFix();
  // A centred card has to move by half the height that the keyboard takes: 150 for a keyboard of
  // 300.
  const style = useAnimatedStyle(() => ({transform: [{translateY: height.get() / 2}]}));
  return <Animated.View style={style}>{children}</Animated.View>;
}
