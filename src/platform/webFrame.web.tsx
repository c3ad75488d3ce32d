import {type CSSProperties, useEffect, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import {FRAME_FEATURES, FRAME_SANDBOX} from './framePolicy';
import type {WebFrameProps, WebFrameSource} from './webFrame.types';

const isCrossOrigin = (uri: string) => new URL(uri, window.location.href).origin !== window.location.origin;

/**
 * Prevents pages of the same origin from reading the login token. Pages of other origins can't read it anyway, and may need their
 * own storage.
 */
function getSandbox(source: WebFrameSource) {
  const isSafe = 'uri' in source && isCrossOrigin(source.uri);
  return isSafe ? `${FRAME_SANDBOX} allow-same-origin` : FRAME_SANDBOX;
}

/** Returns null if the file isn't a PDF or fails to load. */
async function loadPdf(uri: string) {
  const file = await fetch(uri).then(
    response => response.blob(),
    () => null,
  );
  return file?.type === 'application/pdf' ? URL.createObjectURL(file) : null;
}

/** Browsers don't display PDFs in a sandboxed frame. A blob URL with the PDF type is safe without a sandbox. */
function usePdf(source: WebFrameSource) {
  const uri = 'uri' in source && source.isPdf ? source.uri : null;
  const [pdf, setPdf] = useState<{uri: string; blobUrl: string | null}>();
  useEffect(() => {
    if (!uri) return;
    let isMounted = true;
    const loading = loadPdf(uri);
    void loading.then(blobUrl => isMounted && setPdf({uri, blobUrl}));
    return () => {
      isMounted = false;
      void loading.then(blobUrl => blobUrl && URL.revokeObjectURL(blobUrl));
    };
  }, [uri]);
  const isLoaded = pdf?.uri === uri;
  return {isLoading: uri !== null && !isLoaded, blobUrl: isLoaded ? pdf?.blobUrl : null};
}

/** Ignores the callbacks, because browsers report neither navigation nor errors inside a frame. */
export function WebFrame({source}: WebFrameProps) {
  const [isLoading, setIsLoading] = useState(true);
  const pdf = usePdf(source);
  const page = 'uri' in source ? {src: source.uri} : {srcDoc: source.html};
  const frame = {
    title: 'Web page',
    style,
    allow: FRAME_FEATURES,
    onLoad: () => setIsLoading(false),
  };
  return (
    <View style={styles.container}>
      {pdf.blobUrl && <iframe {...frame} src={pdf.blobUrl} />}
      {!pdf.blobUrl && !pdf.isLoading && <iframe {...frame} {...page} sandbox={getSandbox(source)} />}
      {isLoading && (
        <View style={styles.loading}>
          <ActivityIndicator />
        </View>
      )}
    </View>
  );
}

const style: CSSProperties = {flex: 1, border: 0};

const styles = StyleSheet.create({
  container: {flex: 1},
  loading: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
});
