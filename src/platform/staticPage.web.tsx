import type {CSSProperties} from 'react';

import type {StaticPageProps} from './staticPage.types';

/** The login lies at this address: the frame gets neither scripts nor the address. Its links open in windows of their own. */
export const StaticPage = ({html}: StaticPageProps) => (
  <iframe
    title="Web page"
    srcDoc={`<base target="_blank">${html}`}
    sandbox="allow-popups allow-popups-to-escape-sandbox"
    style={style}
  />
);

const style: CSSProperties = {flex: 1, border: 0};
