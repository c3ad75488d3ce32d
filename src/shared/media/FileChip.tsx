import type {StyleProp, ViewStyle} from 'react-native';

import {useMessengerTranslation} from '@/i18n';
import {openLink, openWithErrorToast} from '@/shared/links';
import {MaterialCommunityIcons} from '@/ui/legacy';
import {Chip} from '@/ui/messenger';

interface FileChipProps {
  title?: string | null;
  uri: string;
  /** Of the sign that says that the document opens elsewhere. */
  fillColor?: string;
  borderColor?: string;
  textColor?: string;
  showAfterIcon?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A document, by its name. A press opens it over the app. */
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
