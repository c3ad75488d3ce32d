import {type CSSProperties, type SyntheticEvent, useRef} from 'react';

import type {InlinePageProps} from './inlinePage.types';

/** The page in a frame, with the same way to reach the app as in a phone's web view. */
export function InlinePage({html, script, onMessage}: InlinePageProps) {
  const hasStarted = useRef(false);

  const start = ({currentTarget}: SyntheticEvent<HTMLIFrameElement>) => {
    const {contentWindow, contentDocument} = currentTarget;
    // The page may go blank later, which is a load too.
    if (hasStarted.current || !contentWindow || !contentDocument) return;
    hasStarted.current = true;
    Object.assign(contentWindow, {ReactNativeWebView: {postMessage: onMessage}});
    const element = contentDocument.createElement('script');
    element.text = script;
    contentDocument.body.append(element);
  };

  return <iframe srcDoc={html} title="Web page" style={frame} onLoad={start} />;
}

const frame: CSSProperties = {flex: 1, border: 0};
