/*
 * Derives the props of the answer blocks from the generated query type, so a changed query shows
 * up as a type error in the components.
 */
import type {CheckInResponseQuery} from '@/api/operations/check-ins/CheckInResponse.generated';
import type {WeightGoalType} from '@/api/schemaTypes.generated';

/**
 * Strips null from the list and then from its entries.
 */
type Item<List> = NonNullable<NonNullable<List>[number & keyof NonNullable<List>]>;

type CheckInResponse = NonNullable<CheckInResponseQuery['checkInResponse']>;

type ResponseBlock = Item<CheckInResponse['blocks']>;

/** Includes the answer from the previous check-in. */
export type ResponseAnswer = Item<ResponseBlock['answers']>;

export interface ResponseBlockProps {
  block: ResponseBlock;
  weightGoalTargetInKilograms?: number | null;
  weightGoalType?: WeightGoalType | null;
  shouldHideWeightGoal: boolean;
}
