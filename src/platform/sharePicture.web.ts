import html2canvas from 'html2canvas-pro';
import type {View} from 'react-native';

const NAME = 'celebration.png';

const isCancelled = (error: unknown) => error instanceof DOMException && error.name === 'AbortError';

function download(file: File) {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  // The browser reads the file after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

/** Shares a picture of what a view shows where the browser can. Else it downloads it. */
export async function sharePicture(view: View) {
  const canvas = await html2canvas(view as unknown as HTMLElement, {
    backgroundColor: null,
    useCORS: true,
    logging: false,
  });
  const picture = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/png'));
  if (!picture) throw new Error('The browser gave no picture');
  const file = new File([picture], NAME, {type: picture.type});
  if (!navigator.canShare?.({files: [file]})) return download(file);
  try {
    await navigator.share({files: [file]});
  } catch (error) {
    if (!isCancelled(error)) throw error;
  }
}
