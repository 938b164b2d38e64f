import { BigNumber } from 'bignumber.js'
import { formatDistanceStrict } from '@shared/helpers/formatDistanceStrict'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'

/** A yearly rate in percent, never rounded up. */
export const formatApy = (apy: string | number | undefined): string => {
  const rate = apy ? toDecimal(apy) : undefined
  return rate?.isFinite() ? rate.toFixed(2, BigNumber.ROUND_DOWN) : '0'
}

const inSeconds = (duration: Parameters<typeof getTimeDurationMs>[0]) => getTimeDurationMs(duration) / 1000
const day = inSeconds({ day: 1 })
const longest = 3650 * day

/** How long it takes, in one unit: almost a day counts as one. */
export function formatStakingDistanceToNowStrict(duration: number | string): string | undefined {
  const seconds = Number(duration)
  if (!Number.isFinite(seconds) || seconds <= 0) return undefined
  const isAlmostDay = seconds > inSeconds({ hour: 23 }) && seconds < day
  return formatDistanceStrict((isAlmostDay ? day : Math.min(seconds, longest)) * 1000, 0)
}
