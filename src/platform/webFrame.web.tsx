import {type CSSProperties, useEffect, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import {FRAME_FEATURES, FRAME_SANDBOX} from './framePolicy';
import type {WebFrameProps, WebFrameSource} from './webFrame.types';

const isOfOtherAddress = (uri: string) => new URL(uri, window.location.href).origin !== window.location.origin;

/**
 * Keeps a page from the login that this address holds. Pages of other addresses can't reach it anyway, and get to keep a
 * storage of their own.
 */
function getSandbox(source: WebFrameSource) {
  const isHarmless = 'uri' in source && isOfOtherAddress(source.uri);
  return isHarmless ? `${FRAME_SANDBOX} allow-same-origin` : FRAME_SANDBOX;
}

/** The address of the same file as data. Nothing when it is no PDF, or can't be had. */
async function loadPdf(uri: string) {
  const file = await fetch(uri).then(
    response => response.blob(),
    () => null,
  );
  return file?.type === 'application/pdf' ? URL.createObjectURL(file) : null;
}

/** Browsers show no PDF in a sandbox. As data it needs none: its type says that no code of a page runs in it. */
function usePdf(source: WebFrameSource) {
  const uri = 'uri' in source && source.isPdf ? source.uri : null;
  const [pdf, setPdf] = useState<{uri: string; address: string | null}>();
  useEffect(() => {
    if (!uri) return;
    let isShown = true;
    const loading = loadPdf(uri);
    void loading.then(address => isShown && setPdf({uri, address}));
    return () => {
      isShown = false;
      void loading.then(address => address && URL.revokeObjectURL(address));
    };
  }, [uri]);
  const isLoaded = pdf?.uri === uri;
  return {isLooking: uri !== null && !isLoaded, address: isLoaded ? pdf?.address : null};
}

/** A frame in the page. The browser keeps to itself what happens inside, failures too. */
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
      {pdf.address && <iframe {...frame} src={pdf.address} />}
      {!pdf.address && !pdf.isLooking && <iframe {...frame} {...page} sandbox={getSandbox(source)} />}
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
