import html2canvas from 'html2canvas-pro';
import type {View} from 'react-native';

const NAME = 'celebration.png';

const isCancelled = (error: unknown) => error instanceof DOMException && error.name === 'AbortError';

/** The picture is taken of a copy, in which all that fades in would begin anew. */
function showFinished(copy: Document) {
  const style = copy.createElement('style');
  style.textContent = '* {animation: none !important}';
  copy.head.append(style);
}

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
    scale: Math.max(devicePixelRatio, 2),
    useCORS: true,
    logging: false,
    onclone: showFinished,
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
