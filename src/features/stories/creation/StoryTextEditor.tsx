/*
 * Shows a text field on an overlay for writing the text of a story. The parent owns the text and
 * gets each change at once, so closing neither confirms nor reverts anything. `isOpen` drives the
 * fade and the delayed focus, while `isRendered` decides whether the overlay is mounted.
 */
import {useEffect, useRef} from 'react';
// oxlint-disable-next-line no-restricted-imports -- the field must look like the text on the story
import {Pressable, StyleSheet, TextInput, useWindowDimensions} from 'react-native';
import Animated from 'react-native-reanimated';

import {useMobileTranslation} from '@/i18n';
import {autoGrowStyle, baseFieldStyle} from '@/ui/inputs/Input';
import {OverlayLayer} from '@/ui/overlays/OverlayLayer';
import {useFade} from '@/ui/overlays/useFade';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {textBox} from '../StoryText';

interface StoryTextEditorProps {
  isOpen: boolean;
  text: string;
  onChangeText: (text: string) => void;
  onClose: () => void;
}

/** Wait for the opening animation before showing the keyboard. */
const FOCUS_AFTER_MS = 500;

export function StoryTextEditor({isOpen, text, onChangeText, onClose}: StoryTextEditorProps) {
  const {t} = useMobileTranslation();
  const {isRendered, fadeStyle} = useFade(isOpen);
  const {surfaceOverlay, white} = useColors();
  // The field starts at 30% of the height and takes up at most another 30%. In a window of 800
  // points it begins at 240 and ends at 480 or above, which leaves 320 points below it for the
  // keyboard.
  const {height} = useWindowDimensions();
  const field = useRef<TextInput>(null);
  // Clearing the timer on close keeps the keyboard from appearing after the user has closed the
  // editor within the first 500 ms.
  useEffect(() => {
    if (!isOpen) return;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isOpen]);
  // Has to stay below the hooks, which must run in the same order on each render. It checks
  // `isRendered` rather than `isOpen`, which leaves it to `useFade` when the overlay goes away.
  if (!isRendered) return null;
  return (
    <OverlayLayer isOpen={isOpen} label={t('stories.add_text')} onRequestClose={onClose}>
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          styles.layer,
          {backgroundColor: surfaceOverlay, paddingTop: height * 0.3},
          fadeStyle,
        ]}
      >
        <Pressable aria-label={t('common.close')} role="button" style={StyleSheet.absoluteFill} onPress={onClose} />
        <TextInput
          ref={field}
          multiline
          value={text}
          onChangeText={onChangeText}
          aria-label={t('stories.add_text')}
          maxFontSizeMultiplier={1}
          style={[textBox, styles.field, {color: white, maxHeight: height * 0.3}]}
        />
      </Animated.View>
    </OverlayLayer>
  );
}

/**
 * `field` is applied after `textBox`, so its values win where both set the same property.
 */
const styles = StyleSheet.create({
  layer: {alignItems: 'center', paddingHorizontal: 16},
  field: {...baseFieldStyle, ...autoGrowStyle, minWidth: 48, fontSize: 15, lineHeight: 19},
});
