import {defaultBaseUrlEu} from '@/core/env';

// The backend serves both, in every region alike.
export const TERM_AND_CONDITIONS_URL = `${defaultBaseUrlEu}/terms-and-conditions`;
export const PRIVACY_NOTICE_URL = `${defaultBaseUrlEu}/privacy-notice`;
