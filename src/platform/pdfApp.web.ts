export async function openInPdfApp(_address: string) {
  throw new Error('A browser shows PDFs by itself');
}
