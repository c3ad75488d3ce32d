interface Build {
  nativeVersion: string;
  gitCommitSha?: string;
}

/** Identifies the build in bug reports. */
export const getVersionCaption = ({nativeVersion, gitCommitSha}: Build) =>
  `${nativeVersion} (${gitCommitSha ? gitCommitSha.slice(0, 7) : 'dev'})`;
