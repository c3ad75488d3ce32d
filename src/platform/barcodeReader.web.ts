import wasm from 'zxing-wasm/reader/zxing_reader.wasm';

const PAUSE_MS = 150;

async function createDetector() {
  const {BarcodeDetector, prepareZXingModule} = await import('barcode-detector/ponyfill');
  // Its own address is that of a foreign server.
  prepareZXingModule({overrides: {locateFile: () => String(wasm)}});
  return new BarcodeDetector({formats: ['ean_13', 'ean_8', 'upc_a', 'upc_e']});
}

let loading: ReturnType<typeof createDetector> | undefined;

/** A failed load is tried again the next time. */
function loadDetector() {
  loading ??= createDetector().catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

/** Tells of each barcode of packaged goods that the video shows, until the signal. Its code loads when it is first needed. */
export async function readBarcodes(video: HTMLVideoElement, onBarcode: (text: string) => void, signal: AbortSignal) {
  const detector = await loadDetector();
  while (!signal.aborted) {
    const [barcode] = video.readyState >= video.HAVE_CURRENT_DATA ? await detector.detect(video) : [];
    if (barcode && !signal.aborted) onBarcode(barcode.rawValue);
    await new Promise(resolve => setTimeout(resolve, PAUSE_MS));
  }
}
