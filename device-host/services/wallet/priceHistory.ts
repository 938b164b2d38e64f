import type { OnChainHistoryTokens, OnChainHistoryTx } from '@shared/types/onChainHistory'
import { withPrice } from '../readPrices'
import type { TokenPrices } from '../readPrices'

/** Chains know no prices. Without them, a history can't say what its payments are worth. */
export const priceTokens = ({
  tokens,
  prices,
}: {
  tokens: OnChainHistoryTokens
  prices: TokenPrices
}): OnChainHistoryTokens =>
  Object.fromEntries(Object.entries(tokens).map(([key, detail]) => [key, withPrice({ detail, prices })]))

export const priceFee = <Tx extends Partial<OnChainHistoryTx>>({
  tx,
  prices,
}: {
  tx: Tx
  prices: TokenPrices
}): Tx => {
  const coin = prices.get('')
  return coin && tx.gasFee ? { ...tx, gasFeeFiatValue: coin.price.times(tx.gasFee).toFixed() } : tx
}
