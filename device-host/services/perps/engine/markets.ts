import { BigNumber } from 'bignumber.js'

type MarginTier = { lowerBound: number; maxLeverage: number }

export type Market = {
  name: string
  /** Of sizes. */
  szDecimals: number
  maxLeverage: number
  marginTableId: number
  /** The larger a position, the less of it can be borrowed. */
  marginTiers: readonly MarginTier[]
}

/** A market's place here is its id. */
export const markets: readonly Market[] = [
  {
    name: 'ETH',
    szDecimals: 4,
    maxLeverage: 25,
    marginTableId: 51,
    marginTiers: [
      { lowerBound: 0, maxLeverage: 25 },
      { lowerBound: 1_000_000, maxLeverage: 10 },
    ],
  },
  {
    name: 'GOLD',
    szDecimals: 2,
    maxLeverage: 10,
    marginTableId: 52,
    marginTiers: [
      { lowerBound: 0, maxLeverage: 10 },
      { lowerBound: 250_000, maxLeverage: 5 },
    ],
  },
]

export const findMarket = (name: string): Market => {
  const market = markets.find((other) => other.name === name)
  if (!market) throw new Error(`There is no market for ${name}`)
  return market
}

/** What has to be left of a position's value, or it is closed: half of what the highest leverage takes. */
export function findMaintenanceRate({ marginTiers }: Market, notional: BigNumber): BigNumber {
  const tier = marginTiers.findLast(({ lowerBound }) => notional.gte(lowerBound)) ?? marginTiers[0]
  return new BigNumber(1).div(tier.maxLeverage * 2)
}

const maxDecimals = 6
const maxFigures = 5

/** Five figures, unless it is whole, and six decimals less those of the sizes. */
export function isOnPriceGrid({ szDecimals }: Market, price: BigNumber): boolean {
  if (price.isInteger()) return true
  return (price.decimalPlaces() ?? 0) <= maxDecimals - szDecimals && price.precision() <= maxFigures
}

export const isOnSizeGrid = ({ szDecimals }: Market, size: BigNumber): boolean =>
  (size.decimalPlaces() ?? 0) <= szDecimals

/** To a price that an order may have. */
export function roundPrice(
  { szDecimals }: Market,
  price: BigNumber,
  mode: BigNumber.RoundingMode = BigNumber.ROUND_HALF_UP,
): BigNumber {
  const wholeDigits = (price.e ?? 0) + 1
  const decimals = Math.min(maxDecimals - szDecimals, Math.max(0, maxFigures - wholeDigits))
  return price.decimalPlaces(decimals, mode)
}
