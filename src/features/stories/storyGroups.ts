import {FileKind} from '@/api/schemaTypes.generated';

import {readContent, type StoryContent} from './storyContent';

/** Only coaches get the number of views and the URL of an unconverted video. */
export interface StoryRecord {
  id: string;
  file: {
    kind: FileKind | null;
    /** The full-size image. */
    path: string | null;
    thumbnailPath: string | null;
    publicPath?: string | null;
    convertedVersion: {publicPath: string | null; posterThumbnailPath: string | null} | null;
  } | null;
  category: string | null;
  content: unknown;
  createdAt: string | null;
  expiresAt: string | null;
  isPermanent?: boolean | null;
  numberOfViews?: number | null;
}

export interface Story {
  id: string;
  kind: 'image' | 'video';
  /** Empty if the server has none. */
  uri: string;
  thumbnailUri: string;
  postedAt: string | null;
  content: StoryContent | null;
  views: number;
}

export interface StoryGroup {
  name: string;
  stories: Story[];
}

/** Group for stories without a highlight. */
export const TODAY = 'Today';

function toStory({id, file, content, createdAt, numberOfViews}: StoryRecord): Story {
  const shared = {id, postedAt: createdAt, content: readContent(content), views: numberOfViews ?? 0};
  if (file?.kind !== FileKind.Video)
    return {...shared, kind: 'image', uri: file?.path ?? '', thumbnailUri: file?.thumbnailPath ?? ''};
  const {convertedVersion, publicPath} = file;
  return {
    ...shared,
    kind: 'video',
    uri: convertedVersion?.publicPath ?? publicPath ?? '',
    thumbnailUri: convertedVersion?.posterThumbnailPath ?? '',
  };
}

const isExpired = ({expiresAt}: StoryRecord, now: Date) => expiresAt !== null && new Date(expiresAt) <= now;

/** Clients may not be able to play a video until it is converted. */
export const isReadyForClients = ({file}: StoryRecord) =>
  file?.kind === FileKind.Image || Boolean(file?.convertedVersion);

/** Returns today's stories, then the highlights. Those whose last story is newest come first. */
export function toStoryGroups(records: readonly StoryRecord[], now: Date): StoryGroup[] {
  const groups = new Map<string, StoryRecord[]>();
  for (const record of records) {
    if (isExpired(record, now)) continue;
    const name = record.category || TODAY;
    groups.set(name, [...(groups.get(name) ?? []), record]);
  }
  const rank = ([name, stories]: [string, StoryRecord[]]) =>
    name === TODAY ? Infinity : new Date(stories.at(-1)?.createdAt ?? 0).getTime();
  return [...groups]
    .sort((one, other) => (rank(one) === rank(other) ? 0 : rank(other) - rank(one)))
    .map(([name, stories]) => ({name, stories: stories.map(toStory)}));
}

export const getHighlightNames = (records: readonly StoryRecord[]) => [
  ...new Set(records.flatMap(({isPermanent, category}) => (isPermanent && category ? [category] : []))),
];
