import { formatEther } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { ServerError } from '../../services/ServerError'
import { estimateGas } from './estimateGas'
import { parseTransaction } from './parseTransaction'
import { modestPrice, priceWith, readGasPrices } from './readGasPrices'
import { readRecentBlocks } from './readRecentBlocks'

/** How often the usual fee may be paid before the user is asked. */
const tolerated = 3

/** What transactions allowed for gas lately, or the fast level where there were none. A modest price is never high. */
const readUsualPrice = async (node: JsonRpcProvider): Promise<bigint> => {
  const [blocks, { prices }] = await Promise.all([readRecentBlocks(node), readGasPrices(node)])
  const allowed = blocks
    .filter(({ fullness }) => fullness > 0)
    .map((block) => priceWith(block).most)
    .toSorted((a, b) => (a < b ? -1 : 1))
  const fast = prices.reduce((most, price) => (price.most > most ? price.most : most), 0n)
  const usual = allowed[Math.floor(allowed.length / 2)] ?? fast
  return usual > modestPrice ? usual : modestPrice
}

export const isUsualFee = async ({
  node,
  encodedTx,
  fee,
}: {
  node: JsonRpcProvider
  encodedTx: unknown
  /** In coins. */
  fee: number
}): Promise<boolean> => {
  const transaction = parseTransaction(encodedTx)
  if (!transaction) throw new ServerError({ code: 400, message: 'A transaction is needed' })
  const [usual, limit] = await Promise.all([
    readUsualPrice(node),
    estimateGas({ node, transaction }).then(
      (gas) => gas.limit,
      (error: unknown) => {
        // It may build on another one that isn't sent yet; then its own limit has to do.
        if (transaction.gasLimit) return transaction.gasLimit
        throw error
      },
    ),
  ])
  return fee <= tolerated * Number(formatEther(usual * limit))
}
