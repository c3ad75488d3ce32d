import html2canvas from 'html2canvas-pro';
import type {View} from 'react-native';

/** The picture is taken of a copy, in which all that fades in would begin anew. */
function showFinished(copy: Document) {
  const style = copy.createElement('style');
  style.textContent = '* {animation: none !important}';
  copy.head.append(style);
}

/** Downloads a picture of what a view shows. */
export async function sharePicture(view: View) {
  const canvas = await html2canvas(view as unknown as HTMLElement, {
    backgroundColor: null,
    scale: Math.max(devicePixelRatio, 2),
    useCORS: true,
    logging: false,
    onclone: showFinished,
  });
  const link = document.createElement('a');
  link.href = canvas.toDataURL();
  link.download = 'celebration.png';
  link.click();
}
