import type { BackgroundApi } from '@background/api/BackgroundApi'
import { getApiAccount } from '@background/services/account/queries/getApiAccount'
import type { FetchTokenDetailsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { TokenDetail } from '@shared/types/serverToken'

/** Tokens of an account with their balances. */
export async function fetchTokensDetails({
  backgroundApi,
  ...params
}: Pick<FetchTokenDetailsParams, 'contractList' | 'withCheckInscription' | 'withFrozenBalance'> & {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
}): Promise<TokenDetail[]> {
  const { accountId, networkId } = params
  const account = { accountId, networkId }
  const { accountAddress, xpub } = await getApiAccount({ ...account, backgroundApi })
  if (!accountAddress && !xpub) {
    const { request } = defaultLogger.token
    request.fetchTokensDetailsAccountAddressAndXpubBothEmpty({ params, accountAddress, xpub })
    return []
  }
  const vault = await vaultFactory.getVault(account)
  const reply = await vault.fetchTokenDetails({ ...params, accountAddress, xpub })
  return vault.fillTokensDetails({ tokensDetails: reply.data.data })
}
