import type {CSSProperties} from 'react';

import type {StaticPageProps} from './staticPage.types';

/** The sandbox blocks scripts and access to this origin, where the login token is stored. Links open in new tabs. */
export const StaticPage = ({html}: StaticPageProps) => (
  <iframe
    title="Web page"
    srcDoc={`<base target="_blank">${html}`}
    sandbox="allow-popups allow-popups-to-escape-sandbox"
    style={style}
  />
);

const style: CSSProperties = {flex: 1, border: 0};
