/**
 * Whether it happened less than so many milliseconds ago. A time that lies ahead counts as none: the clock was wrong, and
 * what rests on such a time would last for as long as it was.
 */
export function checkIsRecent(time: number | undefined, mostMs: number): boolean {
  const age = Date.now() - (time ?? Number.NaN)
  return age >= 0 && age < mostMs
}
