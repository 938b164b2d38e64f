import type { BackgroundApi } from '@background/api/BackgroundApi'
import { foldEvmCase } from '@shared/networks/foldEvmCase'

type HeldToken = {
  address: string
  symbol: string
  /** In token units. */
  amount: string
  /** Whoever made it may have it say anything. */
  isRisky: boolean
}

/** What the wallet itself has shown of an account: a server that wants a token could call its balance nothing now. */
export async function listHeldTokens({
  backgroundApi: { simpleDb },
  ...account
}: {
  backgroundApi: BackgroundApi
  networkId: string
  accountAddress: string
}): Promise<HeldToken[]> {
  const { tokenList, smallBalanceTokenList, riskyTokenList, tokenListMap } =
    await simpleDb.localTokens.getAccountTokenList(account)
  const fold = (text: string) => foldEvmCase({ networkId: account.networkId, text })
  const known = [...tokenList, ...smallBalanceTokenList]
  return [...known, ...riskyTokenList].flatMap(({ $key, address, symbol }, index) => {
    const { balance, balanceParsed: amount = '' } = tokenListMap[$key] ?? {}
    const isRisky = index >= known.length
    return Number(balance) > 0 ? [{ address: fold(address), symbol, amount, isRisky }] : []
  })
}
