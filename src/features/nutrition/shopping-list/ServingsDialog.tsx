/*
 * Lets the user pick a number on a wheel and hands it to `onChange` when the save button is
 * pressed. The outer component decides whether the dialog is open, either from its own state and
 * button or from the parent's `isOpen`, and mounts the content once it is needed. The content
 * keeps the selection, starts from `preselectedServings` at each opening and tracks when it opens
 * and closes. Saving calls `onChange` first and then closes, while the cancel button, the backdrop
 * and a close request from the layer only close.
 */
import {transparentize} from 'color2k';
import {type ReactNode, useEffect, useRef, useState} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';
import Animated from 'react-native-reanimated';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {Button, Separator, Text, Wheel} from '@/ui';
import {range} from '@/ui/inputs/Wheel';
import {useCoachTheme} from '@/ui/legacy';
import {Backdrop} from '@/ui/overlays/Backdrop';
import {DialogButtons, DialogCard, useDialogBackground} from '@/ui/overlays/DialogCard';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';
import {useFade} from '@/ui/overlays/useFade';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

interface ServingsDialogProps {
  onChange: (servings: number) => void;
  preselectedServings?: number;
  title?: string;
  saveButtonLabel?: string;
  /** The content of the button that opens the dialog. */
  children?: ReactNode;
  /** The button's label for screen readers. */
  triggerLabel?: string;
  /** Called when the button is pressed. The dialog only opens if it returns true. */
  onPress?: () => boolean;
  /** If set, even to false, the parent controls the dialog and there is no button. */
  isOpen?: boolean;
  onClose?: () => void;
}

/** Lets the user choose 1 to 10 servings. */
export function ServingsDialog({children, triggerLabel, onPress, isOpen, onClose, ...content}: ServingsDialogProps) {
  const [isOpenByButton, setIsOpenByButton] = useState(false);
  // `??` keeps a false from the parent. With `||`, the button's state could open a dialog that the
  // parent wants closed.
  const isVisible = isOpen ?? isOpenByButton;
  // Mount the dialog on first use: every card of a meal plan has one.
  const [hasBeenOpened, setHasBeenOpened] = useState(isVisible);
  // Set during render, so React renders again at once with the content included. The flag never
  // returns to false, so the content stays mounted after closing and can fade out.
  if (isVisible && !hasBeenOpened) setHasBeenOpened(true);

  const handlePress = () => {
    // Without `onPress` each press opens the dialog. With it, false means that the press has been
    // dealt with in another way, for example by opening the list.
    if (!onPress || onPress()) setIsOpenByButton(true);
  };
  // Resets the button's state and tells the parent. If the parent controls the dialog, only its
  // own reaction to `onClose` hides it, because `isOpen` takes precedence over the state here.
  const close = () => {
    setIsOpenByButton(false);
    onClose?.();
  };
  return (
    <>
      {isOpen === undefined && (
        <Pressable
          accessibilityRole="button"
          aria-label={triggerLabel}
          onPress={handlePress}
          style={({pressed}) => pressed && styles.pressed}
        >
          {children}
        </Pressable>
      )}
      {hasBeenOpened && <ServingsDialogContent {...content} isOpen={isVisible} onClose={close} />}
    </>
  );
}

const SERVINGS = range(1, 10);
const WHEEL_WIDTH = 200;

interface ServingsDialogContentProps extends Pick<
  ServingsDialogProps,
  'onChange' | 'preselectedServings' | 'title' | 'saveButtonLabel'
> {
  isOpen: boolean;
  onClose: () => void;
}

function ServingsDialogContent({
  isOpen,
  onClose,
  onChange,
  preselectedServings,
  title,
  saveButtonLabel,
}: ServingsDialogContentProps) {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {primaryHighlight} = useCoachTheme().colors;
  const {surfacePrimary} = useColors();
  const backgroundColor = useDialogBackground();
  const {isRendered, fadeStyle} = useFade(isOpen);
  const [servings, setServings] = useState(1);
  // The number last reported while scrolling, or null if `servings` is up to date. It is a ref
  // because it can change often during a turn and nothing on the screen depends on it.
  const pendingServings = useRef<number | null>(null);
  const [wasOpen, setWasOpen] = useState(false);
  // Runs in the render in which `isOpen` changes, so the wheel doesn't first show an old number.
  // If the user turns from 3 to 5 and cancels, the next opening starts at 3 again. A preselection
  // that changes while the dialog is open doesn't replace the user's choice. If it is missing or
  // 0, the previous selection stays, which is 1 at first.
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen && preselectedServings) setServings(preselectedServings);
  }

  useEffect(() => {
    if (!isOpen) return;
    // The wheel may have been turning when the dialog was cancelled.
    pendingServings.current = null;
    const track = (action: string) => trackEvent({feature: 'MealPlan', action, pageOrScreen: 'MealPlanScreen'});
    track('ServingsPickerOpened');
    // The cleanup runs when the dialog closes and also if it unmounts while open, so each opening
    // is followed by one closing event.
    return () => track('ServingsPickerClosed');
    // oxlint-disable-next-line react/exhaustive-deps -- only run when the dialog opens or closes
  }, [isOpen]);

  if (!isRendered) return null;
  const save = () => {
    // A save during a turn takes the scrolled number before the older state: with `servings` at 2
    // and a pending 4.6, `onChange` gets 4. `??` falls back to `servings` only if nothing is
    // pending.
    onChange(Math.trunc(pendingServings.current ?? servings));
    pendingServings.current = null;
    onClose();
  };
  const label = title ?? t('shopping.servings_select_number_of_servings');
  const fadedStyle = {backgroundColor: transparentize(surfacePrimary, 0.35)};
  return (
    <OverlayLayer isOpen={isOpen} onRequestClose={onClose}>
      <Animated.View pointerEvents={isOpen ? 'auto' : 'none'} style={[styles.dimmed, {backgroundColor}, fadeStyle]}>
        <Backdrop onPress={onClose} />
        <DialogCard>
          <Text variant="title2" fontWeight="$medium" accessibilityRole="header" p="$24" pb="$16">
            {label}
          </Text>
          <Separator />
          <View style={styles.wheel}>
            <Wheel
              label={label}
              values={SERVINGS}
              value={servings}
              onChange={number => {
                // From here on the state holds the chosen number. A pending one left behind would
                // win over it in `save`.
                pendingServings.current = null;
                setServings(number);
              }}
              onScrollValue={number => (pendingServings.current = number)}
              rowsAround={1}
              width={WHEEL_WIDTH}
              bandColor={transparentize(primaryHighlight, 0.8)}
            />
            <View style={[styles.neighbour, styles.above, fadedStyle]} />
            <View style={[styles.neighbour, styles.below, fadedStyle]} />
          </View>
          <DialogButtons>
            <Button colorVariant="secondary" text={t('common.cancel')} onPress={onClose} />
            <Button text={saveButtonLabel ?? t('common.save')} onPress={save} />
          </DialogButtons>
        </DialogCard>
      </Animated.View>
    </OverlayLayer>
  );
}

const styles = StyleSheet.create({
  pressed: {opacity: 0.6},
  dimmed: {...StyleSheet.absoluteFill, justifyContent: 'center'},
  wheel: {alignSelf: 'center', marginVertical: 16},
  // Fades the numbers above and below the selected one.
  neighbour: {position: 'absolute', left: '25%', right: '25%', height: '30%', pointerEvents: 'none'},
  above: {top: 2},
  below: {bottom: 2},
});
