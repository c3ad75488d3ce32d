import type {CheckInResponseQuery} from '@/api/operations/check-ins/CheckInResponse.generated';
import type {WeightGoalType} from '@/api/schemaTypes.generated';

type Item<List> = NonNullable<NonNullable<List>[number & keyof NonNullable<List>]>;

type CheckInResponse = NonNullable<CheckInResponseQuery['checkInResponse']>;

/** A block of a form with what the client answered to it. */
type ResponseBlock = Item<CheckInResponse['blocks']>;

/** An answer beside the one that the client gave in the check-in before. */
export type ResponseAnswer = Item<ResponseBlock['answers']>;

/** What the component of a block is given. */
export interface ResponseBlockProps {
  block: ResponseBlock;
  weightGoalTargetInKilograms?: number | null;
  weightGoalType?: WeightGoalType | null;
  shouldHideWeightGoal: boolean;
}
