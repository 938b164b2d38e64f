import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'

/** Any later time in milliseconds is above; one in seconds is below. */
const earliest = 10_000_000_000

/** How long ago it was. What is no time in milliseconds says nothing. */
export const writeApprovalTime = (time: number): string =>
  time >= earliest && Number.isFinite(time) ? formatDistanceStrict(time, Date.now(), true) : '-'
