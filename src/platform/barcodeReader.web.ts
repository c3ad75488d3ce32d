import wasm from 'zxing-wasm/reader/zxing_reader.wasm';

const SCAN_INTERVAL_MS = 150;

async function createDetector() {
  const {BarcodeDetector, prepareZXingModule} = await import('barcode-detector/ponyfill');
  // By default, the package loads this file from a third-party server.
  prepareZXingModule({overrides: {locateFile: () => String(wasm)}});
  return new BarcodeDetector({formats: ['ean_13', 'ean_8', 'upc_a', 'upc_e']});
}

let loading: ReturnType<typeof createDetector> | undefined;

/** Retries on the next call if loading failed. */
function loadDetector() {
  loading ??= createDetector().catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

/** Reports the barcodes in a video until `signal` aborts. The detector is loaded on first use. */
export async function readBarcodes(video: HTMLVideoElement, onBarcode: (text: string) => void, signal: AbortSignal) {
  const detector = await loadDetector();
  while (!signal.aborted) {
    const [barcode] = video.readyState >= video.HAVE_CURRENT_DATA ? await detector.detect(video) : [];
    if (barcode && !signal.aborted) onBarcode(barcode.rawValue);
    await new Promise(resolve => setTimeout(resolve, SCAN_INTERVAL_MS));
  }
}
