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
  /** The trigger, for a dialog that opens itself. */
  children?: ReactNode;
  /** What a screen reader calls a trigger without words. */
  triggerLabel?: string;
  /** Runs when the trigger is pressed. The dialog opens if it returns true. */
  onPress?: () => boolean;
  /** When given, also as false, the owner opens and closes the dialog, and there is no trigger. */
  isOpen?: boolean;
  onClose?: () => void;
}

/** Asks for a number of servings from 1 to 10. */
export function ServingsDialog({children, triggerLabel, onPress, isOpen, onClose, ...question}: ServingsDialogProps) {
  const [isOpenedHere, setIsOpenedHere] = useState(false);
  const isShown = isOpen ?? isOpenedHere;
  // Every card of a meal plan has a dialog, and few are ever opened.
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);

  const press = () => {
    if (!onPress || onPress()) setIsOpenedHere(true);
  };
  const close = () => {
    setIsOpenedHere(false);
    onClose?.();
  };
  return (
    <>
      {isOpen === undefined && (
        <Pressable
          accessibilityRole="button"
          aria-label={triggerLabel}
          onPress={press}
          style={({pressed}) => pressed && styles.pressed}
        >
          {children}
        </Pressable>
      )}
      {wasShown && <ServingsQuestion {...question} isOpen={isShown} onClose={close} />}
    </>
  );
}

const SERVINGS = range(1, 10);
const WHEEL_WIDTH = 200;

interface ServingsQuestionProps extends Pick<
  ServingsDialogProps,
  'onChange' | 'preselectedServings' | 'title' | 'saveButtonLabel'
> {
  isOpen: boolean;
  onClose: () => void;
}

function ServingsQuestion({
  isOpen,
  onClose,
  onChange,
  preselectedServings,
  title,
  saveButtonLabel,
}: ServingsQuestionProps) {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {primaryHighlight} = useCoachTheme().colors;
  const {surfacePrimary} = useColors();
  const ground = useDialogBackground();
  const {isDrawn, fadeStyle} = useFade(isOpen);
  const [servings, setServings] = useState(1);
  const turningTo = useRef<number | null>(null);
  const [wasOpen, setWasOpen] = useState(false);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen && preselectedServings) setServings(preselectedServings);
  }

  useEffect(() => {
    if (!isOpen) return;
    // A wheel that still turned when the question was cancelled.
    turningTo.current = null;
    const track = (action: string) => trackEvent({feature: 'MealPlan', action, pageOrScreen: 'MealPlanScreen'});
    track('ServingsPickerOpened');
    return () => track('ServingsPickerClosed');
    // oxlint-disable-next-line react/exhaustive-deps -- once for each opening
  }, [isOpen]);

  if (!isDrawn) return null;
  const save = () => {
    onChange(Math.trunc(turningTo.current ?? servings));
    turningTo.current = null;
    onClose();
  };
  const question = title ?? t('shopping.servings_select_number_of_servings');
  const faint = {backgroundColor: transparentize(surfacePrimary, 0.35)};
  return (
    <OverlayLayer isOpen={isOpen} onRequestClose={onClose}>
      <Animated.View
        pointerEvents={isOpen ? 'auto' : 'none'}
        style={[styles.dimmed, {backgroundColor: ground}, fadeStyle]}
      >
        <Backdrop onPress={onClose} />
        <DialogCard>
          <Text variant="title2" fontWeight="$medium" accessibilityRole="header" p="$24" pb="$16">
            {question}
          </Text>
          <Separator />
          <View style={styles.wheel}>
            <Wheel
              label={question}
              values={SERVINGS}
              value={servings}
              onChange={number => {
                turningTo.current = null;
                setServings(number);
              }}
              onTurn={number => (turningTo.current = number)}
              rowsAround={1}
              width={WHEEL_WIDTH}
              bandColor={transparentize(primaryHighlight, 0.8)}
            />
            <View style={[styles.neighbour, styles.above, faint]} />
            <View style={[styles.neighbour, styles.below, faint]} />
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
  // The numbers to both sides of the chosen one.
  neighbour: {position: 'absolute', left: '25%', right: '25%', height: '30%', pointerEvents: 'none'},
  above: {top: 2},
  below: {bottom: 2},
});
