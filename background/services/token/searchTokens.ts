import type { FetchTokenDetailsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { UnknownBalanceError } from '@shared/errors'
import type { TokenRecord } from '@shared/types/serverToken'

export type TokenSearch = Pick<
  FetchTokenDetailsParams,
  'accountId' | 'networkId' | 'contractList' | 'keywords'
>

/** All tokens of a network that fit, whether the account holds them or not. */
export async function searchTokens(search: TokenSearch): Promise<(TokenRecord & { $key: string })[]> {
  const vault = await vaultFactory.getChainOnlyVault(search)
  const found = await vault.fetchTokenDetails(search).catch((error: unknown) => {
    // Trying again wouldn't help: nobody can search there, and tokens are added by their contracts.
    if (error instanceof UnknownBalanceError) return undefined
    throw error
  })
  return (found?.data.data ?? []).map(({ info }) => ({ ...info, $key: info.uniqueKey ?? info.address }))
}
