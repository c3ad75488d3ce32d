/*
 * Draws a grey 16:9 box with a movie icon and a translated notice where a video can't be shown
 * yet. It holds no state and tracks no conversion, so the parent decides when to swap it out. The
 * passed `style` comes last and can override the box's own.
 */
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {LegacyText, MaterialCommunityIcons, themeColors} from '@/ui/legacy';

/** Displayed until the server has converted the video to a playable format. */
export function VideoConversionPlaceholder({style}: {style?: StyleProp<ViewStyle>}) {
  const {t} = useMessengerTranslation({keyPrefix: 'conversation'});
  return (
    <View style={[styles.box, style]}>
      <MaterialCommunityIcons name="movie" size={40} color={themeColors.gray[600]} />
      <LegacyText mt={8} mx={24} textAlign="center" maxFontSizeMultiplier={1.3}>
        {t('video_converting')}
      </LegacyText>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: '100%',
    aspectRatio: 16 / 9,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: themeColors.gray[200],
  },
});
