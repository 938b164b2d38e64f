import type { FetchTokenDetailsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { mayBecomePrivateKey } from '@shared/helpers/looksLikePrivateKey'
import type { TokenRecord } from '@shared/types/serverToken'

export type TokenSearch = Pick<
  FetchTokenDetailsParams,
  'accountId' | 'networkId' | 'contractList' | 'keywords'
>

/** All tokens of a network that fit, whether the account holds them or not. */
export async function searchTokens(search: TokenSearch): Promise<(TokenRecord & { $key: string })[]> {
  if (mayBecomePrivateKey(search.keywords ?? '', search)) return []
  const vault = await vaultFactory.getChainOnlyVault(search)
  const found = (await vault.fetchTokenDetails(search)).data.data
  return found.map(({ info }) => ({ ...info, $key: info.uniqueKey ?? info.address }))
}
