import { platformEnv } from '@shared/platformEnv/platformEnv'

type Running = { version: string; bundleVersion: string }

const numbersOf = (version = '') =>
  Array.from({ length: 3 }, (_, i) => Number.parseInt(version.split('.')[i] ?? '', 10) || 0)

function compareVersions(a: string | undefined, b: string): number {
  const theirs = numbersOf(b)
  return (
    numbersOf(a)
      .map((part, i) => part - (theirs[i] ?? 0))
      .find((difference) => difference !== 0) ?? 0
  )
}

/** Whether an offered app, or a script bundle for the running one, is newer than what runs. */
export function gtVersion(
  version: string | undefined,
  jsBundleVersion: string | undefined,
  running: Running = platformEnv,
): boolean {
  const difference = version ? compareVersions(version, running.version) : 0
  if (difference !== 0 || !jsBundleVersion) return difference > 0
  return compareVersions(jsBundleVersion, running.bundleVersion) > 0
}
