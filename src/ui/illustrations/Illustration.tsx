/*
 * Looks up an illustration by name and renders it. The keys of one object supply both the
 * `IllustrationName` type and the run-time list of names, so a new drawing only has to be added
 * there.
 */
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

/** For empty states and confirmations. */
export function Illustration({name}: {name: IllustrationName}) {
  // The capital letter matters: JSX would read a lowercase tag as a built-in element name.
  const Drawing = illustrations[name];
  return <Drawing />;
}
