import {useRef} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import {useMobileTranslation} from '@/i18n';
import {ignoreDoublePress, YStack} from '@/ui';
import {LegacyText, MaterialCommunityIcons, useLegacyColors} from '@/ui/legacy';
import type {LegacyColorPath} from '@/ui/legacy/colors';
import type {GlyphName} from '@/ui/legacy/glyphs';

import type {Stopwatch} from './useStopwatch';

const HOLD_MS = 200;

interface RecordButtonProps {
  isRecording: boolean;
  /** The camera or microphone isn't ready. */
  disabled?: boolean;
  startRecording: () => void;
  stopRecording: () => void;
  stopwatch: Pick<Stopwatch, 'text' | 'isRunning'>;
  startIcon?: GlyphName;
  textColorRecording?: LegacyColorPath;
  textColorStopped?: LegacyColorPath;
}

/** Tap to start and stop, or hold to record. */
export function RecordButton({
  isRecording,
  disabled,
  startRecording,
  stopRecording,
  stopwatch,
  startIcon = 'record',
  textColorRecording = 'text.primaryText',
  textColorStopped = 'text.subtext',
}: RecordButtonProps) {
  const {t} = useMobileTranslation();
  const {danger, primary, text, white} = useLegacyColors();
  const isStarting = isRecording && !stopwatch.isRunning;
  // Phones report the release up to 130 ms after a quick tap. `isRecording` is already true by then, so it can't tell a
  // tap from a hold.
  const isHeld = useRef(false);

  const press = () => {
    if (isStarting) return;
    if (!isRecording) return startRecording();
    stopRecording();
    // The "Send" button may now be in the same position.
    ignoreDoublePress();
  };
  const hold = () => {
    isHeld.current = true;
    if (!isRecording) startRecording();
  };
  const release = () => {
    if (isHeld.current) stopRecording();
    isHeld.current = false;
  };

  return (
    <YStack ai="center" gap="$8">
      <LegacyText color={stopwatch.isRunning ? textColorRecording : textColorStopped}>{stopwatch.text}</LegacyText>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isRecording ? t('groups.stop_recording') : t('common.record')}
        disabled={disabled}
        // With `disabled`, the release of a held button would be lost.
        aria-disabled={isStarting}
        delayLongPress={HOLD_MS}
        onPress={press}
        onLongPress={hold}
        onPressOut={release}
        style={({pressed}) => [
          styles.button,
          {backgroundColor: isRecording ? danger[500] : primary[500], opacity: disabled ? 0.5 : pressed ? 0.8 : 1},
        ]}
      >
        {/* Browsers send `touchend` to the element where the touch began. That must not be the icon, which is
            replaced while recording. */}
        <View pointerEvents="none">
          <MaterialCommunityIcons
            name={isRecording ? 'checkbox-blank' : startIcon}
            size={28}
            color={isRecording ? white : text.onPrimary}
          />
        </View>
      </Pressable>
    </YStack>
  );
}

const styles = StyleSheet.create({
  button: {width: 64, height: 64, borderRadius: 32, alignItems: 'center', justifyContent: 'center', userSelect: 'none'},
});
