import {canonicalStringify} from '@apollo/client/utilities';

/** One text for all who ask the same. */
export const getQueryKey = (operationName = '', variables: object = {}) =>
  canonicalStringify([operationName, variables]);
