/*
 * Draws a chip for a file and opens its address when pressed. The component keeps no state: the
 * press goes through openLink, and openWithErrorToast receives the result.
 */
import type {StyleProp, ViewStyle} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {openLink, openWithErrorToast} from '@/shared/links';
import {MaterialCommunityIcons} from '@/ui/legacy';
import {Chip} from '@/ui/messenger';

interface FileChipProps {
  /**
   * An empty string falls back to the translated label just as null does.
   */
  title?: string | null;
  uri: string;
  /** Color of the "opens in browser" icon. */
  fillColor?: string;
  /**
   * If omitted, no border colour is added to the style. `style` comes later in the array, so a
   * border colour there wins over this one.
   */
  borderColor?: string;
  textColor?: string;
  showAfterIcon?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function FileChip({title, uri, fillColor, borderColor, textColor, showAfterIcon = true, style}: FileChipProps) {
  const {t} = useMessengerTranslation();
  return (
    <Chip
      variant="outlined"
      icon="file-document-outline"
      iconAfter={showAfterIcon && <MaterialCommunityIcons name="open-in-new" size={16} color={fillColor} />}
      label={title || t('pdf_attachment')}
      contentColor={textColor}
      onPress={() => openWithErrorToast(openLink(uri))}
      style={[borderColor !== undefined && {borderColor}, style]}
    />
  );
}
