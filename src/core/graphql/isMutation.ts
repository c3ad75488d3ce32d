/*
 * Decides by operation type whether a request is a mutation.
 */
import type {ApolloLink} from '@apollo/client';
import {OperationTypeNode} from 'graphql';

export const isMutation = ({operationType}: ApolloLink.Operation) => operationType === OperationTypeNode.MUTATION;
