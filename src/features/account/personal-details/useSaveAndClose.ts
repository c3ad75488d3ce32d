import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Toast} from '@/ui';

/** Runs a save and then closes the screen. When the save fails, the screen stays, with what was typed. */
export function useSaveAndClose() {
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const [isSaving, setIsSaving] = useState(false);

  const saveAndClose = async (save: () => Promise<unknown>) => {
    setIsSaving(true);
    try {
      await save();
      // Whoever has left already is on another screen, which must stay.
      if (navigation.isFocused()) navigation.goBack();
    } catch (error) {
      crashReports.captureException(error, {tags: {module: 'PersonalDetails'}});
      Toast.show({status: 'error', title: t('error_occured')});
    }
    setIsSaving(false);
  };
  return {isSaving, saveAndClose};
}
