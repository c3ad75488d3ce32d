/*
 * Shows an info button that opens a text bubble above itself, with an arrow pointing at the
 * button. Pressing measures the button in the window, and the resulting anchor both opens the
 * overlay and positions the bubble; clearing it closes the overlay.
 */
import {useRef, useState} from 'react';
import {Pressable, StyleSheet, useWindowDimensions, type View} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {IconButton, Square, Stack, Text} from '@/ui';
import {MaterialCommunityIcon} from '@/ui/legacy';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';

/**
 * Also subtracted from the arrow's position, which is relative to the bubble and not to the
 * window.
 */
const MARGIN = 24;
const ARROW = 12;

export function LogActivityScreenCalorieCalculationPopover() {
  const {t} = useMobileTranslation();
  const button = useRef<View>(null);
  const window = useWindowDimensions();
  const [anchor, setAnchor] = useState<{center: number; top: number}>();
  // The position arrives in a callback, so the bubble first renders with its final coordinates.
  const open = () => button.current?.measureInWindow((x, top, width) => setAnchor({center: x + width / 2, top}));
  const close = () => setAnchor(undefined);
  const text = t('activity_tracker.calculate_activity_example');
  // With a window height of 800 and a button at top 500, the bubble ends 800 - 500 + 12 = 312 from
  // the bottom, 12 above the button. For a center of 216, the arrow starts at 216 - 24 - 6 = 186
  // inside the bubble. The pressable fills the screen and contains the bubble, so a tap on either
  // closes it.
  return (
    <>
      <IconButton
        ref={button}
        size="sm"
        icon={<MaterialCommunityIcon name="information-outline" size="sm" color="text.secondaryText" />}
        hitSlop={8}
        aria-label={t('common.info')}
        onPress={open}
      />
      {anchor && (
        <OverlayLayer label={text} onRequestClose={close}>
          <Pressable style={StyleSheet.absoluteFill} accessibilityRole="button" aria-label={text} onPress={close}>
            <Stack
              position="absolute"
              left={MARGIN}
              right={MARGIN}
              bottom={window.height - anchor.top + ARROW}
              p="$16"
              br="$12"
              bg="$surfaceInvert"
            >
              <Text color="$textInvertPrimary">{text}</Text>
              <Square
                size={ARROW}
                position="absolute"
                bottom={-ARROW / 2}
                left={anchor.center - MARGIN - ARROW / 2}
                bg="$surfaceInvert"
                style={styles.arrow}
              />
            </Stack>
          </Pressable>
        </OverlayLayer>
      )}
    </>
  );
}

const styles = StyleSheet.create({arrow: {transform: [{rotate: '45deg'}]}});
