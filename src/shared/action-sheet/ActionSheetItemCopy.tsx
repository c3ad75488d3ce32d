/*
 * Renders an action sheet row that copies a text and then tells its parent.
 */
import {setStringAsync} from 'expo-clipboard';

import {useMobileTranslation} from '@/i18n';

import {ActionSheetItem, type ActionSheetItemProps} from './ActionSheetItem';

interface ActionSheetItemCopyProps extends Partial<ActionSheetItemProps> {
  textToCopy: string | null;
  /** Close the sheet here. */
  onCopyEnd: (textToCopy: string | null) => void;
}

export function ActionSheetItemCopy({textToCopy, onCopyEnd, ...props}: ActionSheetItemCopyProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const copy = () => {
    // Isn't awaited, so `onCopyEnd` runs before copying has finished, even if it fails later.
    setStringAsync(textToCopy ?? '').catch(console.error);
    onCopyEnd(textToCopy);
  };
  // The props come last, so passing `onPress` replaces the copying.
  return <ActionSheetItem icon="content-copy" label={t('copy')} onPress={copy} {...props} />;
}
