/*
 * Checks that the caption cuts a commit hash to seven characters, keeps a shorter one whole, and
 * falls back to "dev".
 */
import {getVersionCaption} from './versionCaption';

it.each([
  [{nativeVersion: '4.2.0'}, '4.2.0 (dev)'],
  [{nativeVersion: '4.2.0', gitCommitSha: '0123456789abcdef'}, '4.2.0 (0123456)'],
  [{nativeVersion: 'NO_VERSION', gitCommitSha: '0123'}, 'NO_VERSION (0123)'],
])('displays %j as "%s"', (build, caption) => {
  expect(getVersionCaption(build)).toBe(caption);
});
