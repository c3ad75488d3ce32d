import html2canvas from 'html2canvas-pro';
import type {View} from 'react-native';

/** The screenshot is taken of a copy of the page, in which all animations would restart. */
function disableAnimations(copy: Document) {
  const style = copy.createElement('style');
  style.textContent = '* {animation: none !important}';
  copy.head.append(style);
}

/** Downloads a screenshot of the view. */
export async function sharePicture(view: View) {
  const canvas = await html2canvas(view as unknown as HTMLElement, {
    backgroundColor: null,
    scale: Math.max(devicePixelRatio, 2),
    useCORS: true,
    logging: false,
    onclone: disableAnimations,
  });
  const link = document.createElement('a');
  link.href = canvas.toDataURL();
  link.download = 'celebration.png';
  link.click();
}
