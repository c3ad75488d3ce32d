import {IS_ANDROID} from '@/platform/target';

/** A page that shows the PDF of its `file` parameter: Android's web view can't show one by itself. */
const PDF_VIEWER_URL = process.env.EXPO_PUBLIC_PDF_VIEWER_URL ?? 'https://viewer.vexia.example/pdf.html';

export const getAddressToLoad = (uri: string, uriType: 'pdf' | 'webpage') =>
  uriType === 'pdf' && IS_ANDROID ? `${PDF_VIEWER_URL}?file=${encodeURIComponent(uri)}` : uri;
