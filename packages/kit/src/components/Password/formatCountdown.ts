const twoDigits = (value: number) => String(value).padStart(2, '0')

/** "1:59", or "2:59:59" from an hour on. */
export function formatCountdown(ms: number): string {
  const all = Math.ceil(ms / 1000)
  const [hours, minutes, seconds] = [Math.floor(all / 3600), Math.floor(all / 60) % 60, all % 60]
  return hours ? `${hours}:${twoDigits(minutes)}:${twoDigits(seconds)}` : `${minutes}:${twoDigits(seconds)}`
}
