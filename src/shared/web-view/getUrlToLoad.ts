import {IS_ANDROID} from '@/platform/target';

/** Displays the PDF given as `file`. Android's web view has no PDF viewer. */
const PDF_VIEWER_URL = process.env.EXPO_PUBLIC_PDF_VIEWER_URL ?? 'https://viewer.vexia.example/pdf.html';

export const getUrlToLoad = (uri: string, uriType: 'pdf' | 'webpage') =>
  uriType === 'pdf' && IS_ANDROID ? `${PDF_VIEWER_URL}?file=${encodeURIComponent(uri)}` : uri;
