import {AwardIllustration} from './AwardIllustration';
import {ClapperBoardIllustration} from './ClapperBoardIllustration';
import {PaperPlaneIllustration} from './PaperPlaneIllustration';
import {PlannerIllustration} from './PlannerIllustration';
import {RecipesIllustration} from './RecipesIllustration';
import {ShoesIllustration} from './ShoesIllustration';

const illustrations = {
  ClapperBoardIllustration,
  PaperPlaneIllustration,
  PlannerIllustration,
  AwardIllustration,
  RecipesIllustration,
  ShoesIllustration,
};

export type IllustrationName = keyof typeof illustrations;

export const illustrationNames = Object.keys(illustrations) as IllustrationName[];

/** A line drawing for empty states and confirmations, at its own size. */
export function Illustration({name}: {name: IllustrationName}) {
  const Drawing = illustrations[name];
  return <Drawing />;
}
