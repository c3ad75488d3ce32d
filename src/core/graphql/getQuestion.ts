import {canonicalStringify} from '@apollo/client/utilities';

/** One text for all who ask the same. */
export const getQuestion = (operationName = '', variables: object = {}) =>
  canonicalStringify([operationName, variables]);
