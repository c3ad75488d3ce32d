/**
 * Rejects for every URI, so web callers need their own way to show a PDF.
 */
export async function openInPdfApp(_uri: string) {
  throw new Error('Browsers display PDFs themselves');
}
