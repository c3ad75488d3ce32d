import {type CSSProperties, useEffect, useRef} from 'react';

import {FRAME_SANDBOX} from './framePolicy';
import type {InlinePageProps} from './inlinePage.types';

/** Escapes "<", so that the text can't close the script element. */
const toLiteral = (text: string) => JSON.stringify(text).replaceAll('<', '\\u003c');

/** Adds `ReactNativeWebView`, as on phones, and runs the script after the page has loaded. */
const withBridge = (html: string, script: string) => `<!DOCTYPE html>
<script>
  window.ReactNativeWebView = {postMessage: text => parent.postMessage(text, '*')};
  window.addEventListener('load', () => setTimeout(() => {
    document.body.append(Object.assign(document.createElement('script'), {text: ${toLiteral(script)}}));
  }));
</script>
${html}`;

/** The sandboxed frame prevents third-party code in the page from reading the login token. */
export function InlinePage({html, script, onMessage}: InlinePageProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  useEffect(() => {
    const listen = ({source, data}: MessageEvent<unknown>) => {
      if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data);
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [onMessage]);

  return (
    <iframe ref={frame} srcDoc={withBridge(html, script)} sandbox={FRAME_SANDBOX} title="Web page" style={style} />
  );
}

const style: CSSProperties = {flex: 1, border: 0};
