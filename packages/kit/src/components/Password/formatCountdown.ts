/**
 * Formats whole seconds as a clock, padding all but the leading part: 65 gives "1:05", 7325 gives
 * "2:02:05".
 */
const twoDigits = (value: number) => String(value).padStart(2, '0')

/** "1:59", or "2:59:59" from an hour on. */
export function formatCountdown(seconds: number): string {
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.floor(seconds / 60) % 60
  const start = hours ? `${hours}:${twoDigits(minutes)}` : String(minutes)
  return `${start}:${twoDigits(seconds % 60)}`
}
