import {useState} from 'react';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useMobileTranslation} from '@/i18n';
import {IS_WEB} from '@/platform/target';
import {useSave} from '@/shared/form';
import {openLink} from '@/shared/links';
import {Toast} from '@/ui';

/** Polling interval. */
const POLL_INTERVAL_MS = 2000;
const TOAST_DURATION_MS = 15_000;

interface PlanPdfOptions {
  /** Displayed to the user. */
  title: string;
  /** Tag for crash reports. */
  module: string;
  /** Starts creating the PDF on the server. */
  create: () => Promise<unknown>;
  /** Returns the PDF's URL, or nothing while it is being created. Rejects if creation has failed. */
  findUrl: () => Promise<string | null | undefined>;
}

/** Opens a coach's plan as a PDF. Creates the PDF first if necessary, and stops waiting for it when the screen closes. */
export function usePlanPdf({title, module, create, findUrl}: PlanPdfOptions) {
  const {t} = useMobileTranslation();
  const {isSaving: isCreating, save} = useSave({module, failureTitle: t('error.something_went_wrong')});
  const [createdUrl, setCreatedUrl] = useState<string>();
  const isMounted = useIsMounted();

  const open = (url: string) => save(() => openLink(url), {retryAfterLeave: false});

  const openCreated = (url: string) => {
    if (!IS_WEB) return openLink(url);
    // Browsers only open a window in response to a click.
    Toast.show({
      status: 'success',
      title,
      duration: TOAST_DURATION_MS,
      actionButton: {
        label: t('common.open_in_browser'),
        onPress: ({hide}) => {
          hide();
          void open(url);
        },
      },
    });
  };

  const createAndOpen = async () => {
    await create();
    while (isMounted()) {
      await new Promise(resolve => setTimeout(resolve, POLL_INTERVAL_MS));
      const url = isMounted() && (await findUrl());
      if (!url || !isMounted()) continue;
      setCreatedUrl(url);
      await openCreated(url);
      return;
    }
  };

  /** Creates the PDF if there is no URL yet. */
  const openPdf = (uri: string | null | undefined) => {
    const url = uri || createdUrl;
    return url ? open(url) : save(createAndOpen, {retryAfterLeave: false});
  };
  return {openPdf, isCreating};
}
