/*
 * Orders releases by version and picks out those newer than a given one, whatever order the data
 * came in. Status, changelog and latest release all rest on that sorting.
 */
import type { Changelog, ReleaseEntry, ReleaseStatus } from '@shared/types/firmwareRelease'
import { compareVersions } from '../facts/versions'

const versionOf = ({ version }: ReleaseEntry) => version.join('.')

/**
 * sort changes its array in place, so it works on a copy of the shared list.
 */
const newestFirst = (releases: readonly ReleaseEntry[]) =>
  [...releases].sort((a, b) => compareVersions(versionOf(b), versionOf(a)))

const listNewer = (releases: readonly ReleaseEntry[], version: string) =>
  newestFirst(releases).filter((release) => compareVersions(versionOf(release), version) > 0)

export const findLatestRelease = (releases: readonly ReleaseEntry[]): ReleaseEntry | undefined =>
  newestFirst(releases)[0]

/** Also a later release is required where one before it was. */
export function getReleaseStatus(releases: readonly ReleaseEntry[], version: string): ReleaseStatus {
  const newer = listNewer(releases, version)
  if (newer.length === 0) return 'valid'
  // With 3.5.0 required and 3.6.0 not, a device at 3.4.0 gets 'required' and one at 3.5.0
  // 'outdated'.
  return newer.some(({ required }) => required) ? 'required' : 'outdated'
}

export const getReleaseChangelog = (releases: readonly ReleaseEntry[], version: string): Changelog[] =>
  listNewer(releases, version).flatMap(({ changelog }) => (changelog ? [changelog] : []))
