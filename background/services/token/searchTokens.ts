import type { BackgroundApi } from '@background/api/BackgroundApi'
import { askInTime } from '@chains/base/nodes/askInTime'
import type { FetchTokenDetailsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { UnknownBalanceError, UnreadableAnswerError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { TokenRecord } from '@shared/types/serverToken'
import { getNetworkIdsOfView } from '../account/allNetworks/getNetworkIdsOfView'

export type TokenSearch = Pick<
  FetchTokenDetailsParams,
  'accountId' | 'networkId' | 'contractList' | 'keywords'
>

type FoundToken = TokenRecord & { $key: string }

/** All tokens of a network that fit, whether the account holds them or not. */
export async function searchTokens({
  backgroundApi,
  ...search
}: TokenSearch & { backgroundApi: BackgroundApi }): Promise<FoundToken[]> {
  if (!networkHelpers.isAllNetwork(search)) return searchNetwork(search)
  // Of networks with a node of the user's, the server knows nothing.
  const networkIds = await getNetworkIdsOfView({ backgroundApi, networksEnabledOnly: true })
  const { serviceNetwork } = backgroundApi
  const isCustom = await Promise.all(
    networkIds.map((networkId) => serviceNetwork.isCustomNetwork({ networkId })),
  )
  const answers = await Promise.all([
    searchNetwork(search).catch(() => undefined),
    ...networkIds
      .filter((_, index) => isCustom[index])
      .map((networkId) => askInTime(() => searchNetwork({ ...search, networkId }))),
  ])
  const found = answers.flatMap((tokens) => tokens ?? [])
  if (found.length === 0 && answers.includes(undefined))
    throw new UnreadableAnswerError('Not all networks have answered')
  return found
}

async function searchNetwork(search: TokenSearch): Promise<FoundToken[]> {
  const vault = await vaultFactory.getChainOnlyVault(search)
  const found = await vault.fetchTokenDetails(search).catch((error: unknown) => {
    // Trying again wouldn't help: nobody can search there, and tokens are added by their contracts.
    if (error instanceof UnknownBalanceError) return undefined
    throw error
  })
  return (found?.data.data ?? []).map(({ info }) => ({ ...info, $key: info.uniqueKey ?? info.address }))
}
