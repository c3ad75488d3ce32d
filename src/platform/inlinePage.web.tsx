import {type CSSProperties, useEffect, useRef} from 'react';

import {FRAME_SANDBOX} from './framePolicy';
import type {InlinePageProps} from './inlinePage.types';

/** For a script element: whatever the text holds, it can't end the element. */
const asLiteral = (text: string) => JSON.stringify(text).replaceAll('<', '\\u003c');

/** Gives the page the same way to reach the app as a phone's web view, and runs the script once it has loaded. */
const withBridge = (html: string, script: string) => `<!DOCTYPE html>
<script>
  window.ReactNativeWebView = {postMessage: text => parent.postMessage(text, '*')};
  window.addEventListener('load', () => setTimeout(() => {
    document.body.append(Object.assign(document.createElement('script'), {text: ${asLiteral(script)}}));
  }));
</script>
${html}`;

/** The page in a frame of its own: other people's code in it doesn't reach the login that this address holds. */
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
