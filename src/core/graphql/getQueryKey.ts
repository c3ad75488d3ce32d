/*
 * Builds one string key per operation name and variables, whatever order the variables' properties
 * have.
 */
import {canonicalStringify} from '@apollo/client/utilities';

export const getQueryKey = (operationName = '', variables: object = {}) =>
  canonicalStringify([operationName, variables]);
