interface Build {
  nativeVersion: string;
  gitCommitSha?: string;
}

/** Which build this is, for people who report something. */
export const getVersionCaption = ({nativeVersion, gitCommitSha}: Build) =>
  `${nativeVersion} (${gitCommitSha ? gitCommitSha.slice(0, 7) : 'dev'})`;
