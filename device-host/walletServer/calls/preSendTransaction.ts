import { formatEther } from 'ethers'
import type { Call } from '../Call'
import { estimateGas } from '../chain/estimateGas'
import { parseTransaction } from '../chain/parseTransaction'
import { readGasPrices } from '../chain/readGasPrices'
import { readNetwork } from '../readInput'
import { WalletServerError } from '../WalletServerError'

/** How often the fee of the fast level may be paid before the user is asked. */
const tolerated = 3

export const preSendTransaction: Call<'preSendTransaction'> = async (context) => {
  const { node } = readNetwork(context)
  const fee = Number(context.input.feeAmount ?? Number.NaN)
  const transaction = parseTransaction(context.input.encodedTx)
  if (!transaction || Number.isNaN(fee)) {
    throw new WalletServerError({ code: 400, message: 'A transaction and its fee are needed' })
  }
  const [{ prices }, limit] = await Promise.all([
    readGasPrices(node),
    estimateGas({ node, transaction }).then(
      (gas) => gas.limit,
      (error: unknown) => {
        // It may build on another one that isn't sent yet; then its own limit has to do.
        if (transaction.gasLimit) return transaction.gasLimit
        throw error
      },
    ),
  ])
  const fast = prices.reduce((most, price) => (price.most > most ? price.most : most), 0n)
  return { success: fee <= tolerated * Number(formatEther(fast * limit)) }
}
