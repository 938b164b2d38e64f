import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'

/** Any later time in milliseconds is above; one in seconds is below. */
const earliest = 10_000_000_000

/** How long ago it was. What is no time in milliseconds says nothing. */
export function writeApprovalTime(time: number): string {
  if (!Number.isFinite(time) || time < earliest) return '-'
  // The chain's clock may be ahead.
  const now = Date.now()
  return formatDistanceStrict(Math.min(time, now), now, true)
}
