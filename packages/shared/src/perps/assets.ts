/*
 * Turns the raw figures of perpetuals markets, which come as strings, into what screens show and
 * sort by. `formatAssetCtx` calculates with exact decimals for display, while sorting reads the
 * same fields as plain numbers. Both count a missing figure as 0, so a market without data still
 * has a place. Sorting gives back positions and leaves the incoming list as it was.
 */
import type { ActiveAssetCtxEvent } from '@nktkas/hyperliquid/api/subscription'
import { toDecimal } from '@shared/numbers/toDecimal'
import { getValidPriceDecimals } from './prices'

type PerpsAssetCtx = ActiveAssetCtxEvent['ctx']

export type FormattedAssetCtx = ReturnType<typeof formatAssetCtx>

/** A market's figures under the names that the screens use. What is missing is "0". */
export function formatAssetCtx(ctx: Partial<PerpsAssetCtx> | undefined) {
  const { midPx, markPx, oraclePx, prevDayPx, funding, openInterest, dayNtlVlm } = ctx ?? {}
  const markPrice = markPx || '0'
  // 0 also stands for a missing earlier price, so the percentage tests for it before dividing.
  // From 8 to 10 the change is 2, and 2 / 8 makes 25 percent.
  const before = toDecimal(prevDayPx || '0')
  const change = toDecimal(markPrice).minus(before)
  return {
    midPrice: midPx || '0',
    lastPrice: midPx || '0',
    markPrice,
    oraclePrice: oraclePx || '0',
    prevDayPrice: prevDayPx || '0',
    fundingRate: funding || '0',
    openInterest: openInterest || '0',
    volume24h: dayNtlVlm || '0',
    change24h: change.toFixed(getValidPriceDecimals(markPrice)),
    change24hPercent: before.isZero() ? 0 : change.div(before).times(100).toNumber(),
  }
}

/**
 * Largest first, since `find` takes the first size that fits: 1,500,000 has to meet M before K.
 */
const units = [
  [1e12, 'T'],
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
] as const

export function formatLargeNumber(value: number | string | undefined, decimals = 2): string {
  const number = typeof value === 'string' ? Number.parseFloat(value) : (value ?? Number.NaN)
  if (Number.isNaN(number)) return '0'
  // The unit is chosen before rounding, so 999.999 gets none and shows as 1000.00.
  const unit = units.find(([size]) => number >= size)
  if (unit) return `${(number / unit[0]).toFixed(decimals)}${unit[1]}`
  // Small numbers get six decimals, or little would be left of them: 0.005 becomes 0.005000.
  return number.toFixed(number >= 0.01 ? decimals : 6)
}

type SortableAsset = { name: string; assetId: number }
export type PerpsSortField =
  | 'name'
  | 'markPrice'
  | 'change24hPercent'
  | 'fundingRate'
  | 'volume24h'
  | 'openInterest'

type SortParams = {
  assets: readonly SortableAsset[]
  /** By asset id. */
  assetCtxs: readonly (Partial<PerpsAssetCtx> | undefined)[]
  sortField?: PerpsSortField | ''
  sortDirection?: 'asc' | 'desc' | ''
}

/**
 * NaN would leave the comparison without a consistent order, so what can't be read counts as 0.
 */
const read = (value: string | null | undefined) => Number(value) || 0

const figures: Record<Exclude<PerpsSortField, 'name'>, (ctx: Partial<PerpsAssetCtx>) => number> = {
  markPrice: ({ markPx }) => read(markPx),
  fundingRate: ({ funding }) => read(funding),
  volume24h: ({ dayNtlVlm }) => read(dayNtlVlm),
  // What it is worth: counts of different coins can't be compared.
  openInterest: ({ openInterest, markPx }) => read(openInterest) * read(markPx),
  change24hPercent: ({ markPx, prevDayPx }) =>
    read(prevDayPx) > 0 ? ((read(markPx) - read(prevDayPx)) / read(prevDayPx)) * 100 : 0,
}

/** The order in which a list shows its assets, as their places in the list that came in. */
export function sortPerpsAssetIndices({ assets, assetCtxs, sortField, sortDirection }: SortParams): number[] {
  const indices = assets.map((_, index) => index)
  if (!sortField) return indices
  // A missing or empty direction sorts downwards.
  const sign = sortDirection === 'asc' ? 1 : -1
  if (sortField === 'name') {
    const compare = new Intl.Collator(undefined, { sensitivity: 'base' }).compare
    return indices.toSorted((one, other) => sign * compare(assets[one].name, assets[other].name))
  }
  // One value for each place in `assets`, though the figures are looked up by `assetId`, which
  // needn't be that place.
  const values = assets.map(({ assetId }) => figures[sortField](assetCtxs[assetId] ?? {}))
  return indices.toSorted((one, other) => sign * (values[one] - values[other]))
}
