import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { UnreadableAnswerError } from '@shared/errors'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { toDecimal } from '@shared/numbers/toDecimal'
import { nameToken } from '@shared/tokens/nameToken'
import type { UnsignedTx } from '@shared/types/unsignedTx'

export type Balances = {
  /** What the account has of the native coin, without what payments on their way take. */
  balance: string
  /** What they take of it. */
  waiting: string
  logoURI: string
  /** A token of which less is left than the transactions send. */
  missingToken?: { symbol: string; left: string; waiting: string }
}

/** What there is to pay the transactions. */
export async function loadBalances({
  unsignedTxs,
  replacedId,
  ...account
}: {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
  /** The waiting entry in whose place they go. */
  replacedId?: string
}): Promise<Balances> {
  const { networkId } = account
  const { serviceJournal, serviceToken } = backgroundApiProxy
  const keyOf = (address: string) => foldEvmCase({ networkId, text: address })
  const sent = new Map<string, string>()
  for (const { tokenInfo, amount } of unsignedTxs.flatMap(({ transfersInfo = [] }) => transfersInfo)) {
    if (!tokenInfo || tokenInfo.isNative) continue
    const key = keyOf(tokenInfo.address)
    const sum = toDecimal(amount).plus(sent.get(key) ?? 0)
    sent.set(key, sum.toFixed())
  }

  const nativeAddress = await serviceToken.getNativeTokenAddress(account)
  const spends = await serviceJournal.fetchWaitingSpends({ ...account, replacedId })
  const contractList = [nativeAddress, ...sent.keys()]
  const tokens = await serviceToken.fetchTokensDetails({ ...account, contractList })
  const balances = tokens.flatMap(({ info, balanceParsed: balance }) => {
    if (balance === undefined) return []
    const address = info.isNative ? '' : info.address
    return { info, ...takeOffWaiting({ networkId, address, balance, spends }) }
  })
  const coin = balances.find(({ info }) => info.isNative)
  // What nobody told isn't nothing.
  if (!coin) throw new UnreadableAnswerError('The server gave no balance of the coin')
  const missing = balances.find(
    ({ info, left }) => !info.isNative && toDecimal(sent.get(keyOf(info.address)) ?? 0).gt(left),
  )
  return {
    balance: coin.left,
    waiting: coin.taken,
    logoURI: coin.info.logoURI,
    missingToken: missing && { symbol: nameToken(missing.info), left: missing.left, waiting: missing.taken },
  }
}
