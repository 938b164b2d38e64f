import type { BitcoinNode } from './startLitecoind'

/**
 * Whole numbers of the smallest unit for each virtual byte; the fastest comes first. The slowest is the least that the
 * node passes on: there is always room in its blocks.
 */
export const readFeeRates = async ({ call }: BitcoinNode): Promise<[number, number, number]> => {
  const { mempoolminfee } = await call<{ mempoolminfee: number }>('getmempoolinfo')
  const least = Math.ceil(mempoolminfee * 1e5)
  return [3 * least, 2 * least, least]
}
