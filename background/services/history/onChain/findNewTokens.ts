import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TokenRecord } from '@shared/types/serverToken'

/**
 * Where nobody tells all tokens of an account: those that its own call has brought, that it still has, and that are in no
 * list yet. What strangers send isn't among them.
 */
export async function findNewTokens({
  backgroundApi: { serviceNetwork, serviceToken, simpleDb },
  historyTx: { isLocalCreated, decodedTx },
}: {
  backgroundApi: BackgroundApi
  historyTx: AccountHistoryTx
}): Promise<TokenRecord[]> {
  const { accountId, networkId, status, actions } = decodedTx
  const account = { accountId, networkId }
  const received = actions
    .flatMap(({ assetTransfer }) => assetTransfer?.receives ?? [])
    .flatMap(({ isNative, isNFT, tokenIdOnNetwork }) => (isNative || isNFT ? [] : tokenIdOnNetwork))
  const isBrought = isLocalCreated && status === EDecodedTxStatus.Confirmed && received.length > 0
  if (!isBrought || !networkHelpers.isEvmNetwork(account)) return []
  if (!(await serviceNetwork.isCustomNetwork(account))) return []

  const { customTokens } = simpleDb
  const [added, hidden] = await Promise.all([
    customTokens.getAddedContracts(account),
    // The user has taken them off the list.
    customTokens.getHiddenTokens(account),
  ])
  const normalize = (contractAddress: string) => normalizeTokenContractAddress({ networkId, contractAddress })
  const known = new Set([...added, ...hidden.map(({ address }) => normalize(address))])
  const contractList = [...new Set(received.map(normalize))].filter((address) => !known.has(address))
  if (contractList.length === 0) return []
  const found = await serviceToken.fetchTokensDetails({ ...account, contractList })
  // One without a symbol has to be given one first.
  return found.flatMap(({ info, balance = 0 }) =>
    info.symbol.trim() && toDecimal(balance).gt(0) ? info : [],
  )
}
