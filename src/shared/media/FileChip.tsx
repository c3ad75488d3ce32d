import type {StyleProp, ViewStyle} from 'react-native';

import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {openLink} from '@/shared/links';
import {Toast} from '@/ui';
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
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const open = () =>
    openLink(uri).catch((error: unknown) => {
      console.warn(error);
      Toast.show({title: tCommon('cannot_open_link'), status: 'error'});
    });
  return (
    <Chip
      variant="outlined"
      icon="file-document-outline"
      iconAfter={showAfterIcon && <MaterialCommunityIcons name="open-in-new" size={16} color={fillColor} />}
      label={title || t('pdf_attachment')}
      contentColor={textColor}
      onPress={() => void open()}
      style={[borderColor !== undefined && {borderColor}, style]}
    />
  );
}
