import {openInPdfApp} from '@/platform/pdfApp';
import {openLink} from '@/shared/links';
import {getAddressToLoad} from '@/shared/web-view/getAddressToLoad';

/** Opens a PDF in the phone's own app for them, or on a page that shows it. */
export async function openPdfAndroid(data: string) {
  try {
    await openInPdfApp(data);
  } catch {
    await openLink(getAddressToLoad(data, 'pdf')).catch((error: unknown) => console.warn(error));
  }
}
