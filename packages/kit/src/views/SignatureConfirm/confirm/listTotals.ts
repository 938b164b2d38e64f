/*
 * Walks through the transfers of the decoded transactions, sums them per token and writes one line
 * for each, in the order in which the tokens first appear. The line for coins comes last, from an
 * amount and a fee that the caller has worked out.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { toDecimal } from '@shared/numbers/toDecimal'
import { nameToken } from '@shared/tokens/nameToken'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { DecodedTx } from '@shared/types/decodedTx'

/**
 * Actions don't carry their network, but `nameToken` is given it.
 */
const listActions = ({ actions, networkId }: DecodedTx) => actions.map((action) => ({ ...action, networkId }))

/** All that leaves the account: each token by itself, and the coins with the fee. */
export function listTotals({
  decodedTxs,
  nativeAmount,
  fee,
  nativeSymbol,
}: {
  decodedTxs: DecodedTx[]
  nativeAmount: string
  /** As it is shown. */
  fee: string
  nativeSymbol: string
}): string[] {
  const tokens = new Map<string, { amount: string; symbol: string }>()
  for (const { type, assetTransfer, networkId } of decodedTxs.flatMap(listActions)) {
    if (type !== EDecodedTxActionType.ASSET_TRANSFER) continue
    for (const { tokenIdOnNetwork, amount, symbol: ownSymbol, isNative, isNFT } of assetTransfer?.sends ??
      []) {
      // Coins are in `nativeAmount` already and would count twice.
      if (isNative || isNFT) continue
      const before = tokens.get(tokenIdOnNetwork)?.amount ?? 0
      const token = { networkId, address: tokenIdOnNetwork, symbol: ownSymbol, coinSymbol: nativeSymbol }
      tokens.set(tokenIdOnNetwork, {
        symbol: nameToken(token),
        amount: toDecimal(amount).plus(before).toFixed(),
      })
    }
  }
  // Stays even at zero, so the list is never empty.
  const coins = { symbol: nativeSymbol, amount: toDecimal(nativeAmount).plus(fee).toFixed() }
  return [...tokens.values(), coins].map(writeTokenAmount)
}
