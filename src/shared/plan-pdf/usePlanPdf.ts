import {useState} from 'react';

import {useIsMounted} from '@/core/react/useIsMounted';
import {useMobileTranslation} from '@/i18n';
import {IS_WEB} from '@/platform/target';
import {useSave} from '@/shared/form';
import {openLink} from '@/shared/links';
import {Toast} from '@/ui';

/** Between two looks whether the PDF is there. */
const PAUSE_MS = 2000;
const NOTICE_MS = 15_000;

interface PlanPdfOptions {
  /** What the user knows the PDF by. */
  title: string;
  /** The place in the code, for the report of a failure. */
  module: string;
  /** Asks the server for a PDF, which it makes in its own time. */
  create: () => Promise<unknown>;
  /** The PDF's address; nothing as long as it is being made. Fails when it can't be made. */
  findAddress: () => Promise<string | null | undefined>;
}

/** Opens a coach's plan as a PDF. One that doesn't exist yet is made first, as long as the screen is open. */
export function usePlanPdf({title, module, create, findAddress}: PlanPdfOptions) {
  const {t} = useMobileTranslation();
  const {isSaving: isCreating, save} = useSave({module, failureTitle: t('error.something_went_wrong')});
  const [created, setCreated] = useState<string>();
  const isOpen = useIsMounted();

  const open = (address: string) => save(() => openLink(address), {retryAfterLeave: false});

  const offer = (address: string) => {
    if (!IS_WEB) return openLink(address);
    // A browser opens a window only for a press.
    Toast.show({
      status: 'success',
      title,
      duration: NOTICE_MS,
      actionButton: {
        label: t('common.open_in_browser'),
        onPress: ({hide}) => {
          hide();
          void open(address);
        },
      },
    });
  };

  const createAndOffer = async () => {
    await create();
    while (isOpen()) {
      await new Promise(resolve => setTimeout(resolve, PAUSE_MS));
      const address = isOpen() && (await findAddress());
      if (!address || !isOpen()) continue;
      setCreated(address);
      await offer(address);
      return;
    }
  };

  /** Opens the PDF at the address, or makes one where there is none. */
  const openPdf = (uri: string | null | undefined) => {
    const address = uri || created;
    return address ? open(address) : save(createAndOffer, {retryAfterLeave: false});
  };
  return {openPdf, isCreating};
}
