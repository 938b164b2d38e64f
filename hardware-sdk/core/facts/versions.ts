/** Major, minor and patch. */
export type VersionNumbers = [number, number, number]

/**
 * Takes three numbers without leading zeros: "4.12", "v4.1.0" and "4.01.0" fail.
 */
export const isValidVersion = (version: unknown): version is string =>
  typeof version === 'string' && /^(0|[1-9]\d*)(\.(0|[1-9]\d*)){2}$/.test(version)

const numbersOf = (version: string) => version.split('.').map(Number)

/** Above 0 when the first is newer. Both must be valid. */
export const compareVersions = (a: string, b: string): number => {
  // 4.10.0 against 4.9.9 gives the differences 0, 1 and -9; the first that isn't 0 decides.
  const theirs = numbersOf(b)
  return (
    numbersOf(a)
      .map((part, index) => part - (theirs[index] ?? 0))
      .find((difference) => difference !== 0) ?? 0
  )
}

/**
 * An invalid version is below every minimum, but the minimum itself isn't checked.
 */
export const isAtLeast = (version: string, min: string): boolean =>
  isValidVersion(version) && compareVersions(version, min) >= 0

export const toVersionNumbers = (version: unknown): VersionNumbers => {
  if (!isValidVersion(version)) return [0, 0, 0]
  const [major = 0, minor = 0, patch = 0] = numbersOf(version)
  return [major, minor, patch]
}

/** "4.12" and "v4.12.0-rc" become whole versions. */
export const repairVersion = (version: string): string => {
  const parts = version.match(/\d+/g) ?? []
  // Number drops leading zeros, so the result passes isValidVersion; parts after the third are
  // ignored.
  return [0, 1, 2].map((index) => Number(parts[index] ?? 0)).join('.')
}
