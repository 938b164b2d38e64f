/*
 * Asks the server for a list of tokens, describing the account by address and key only when a
 * single network is meant. Nothing is caught here, so a failed or aborted call rejects and stays
 * distinct from an empty list.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EProtocolOfExchange, ESwapTabSwitchType } from '@shared/enums/swap'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapToken } from '@shared/types/swapToken'
import { describeSwapAccount } from './describeSwapAccount'

export type SwapTokensQuery = {
  /** All networks when left out. */
  networkId?: string
  keywords?: string
  limit?: number
  accountAddress?: string
  accountNetworkId?: string
  accountId?: string
  onlyAccountTokens?: boolean
  /** The form's tab. */
  protocol?: ESwapTabSwitchType
}

export async function fetchSwapTokens({
  backgroundApi,
  signal,
  networkId = presetNetworksMap.zodoradaz.id,
  keywords,
  limit = 50,
  accountAddress,
  accountNetworkId,
  accountId,
  onlyAccountTokens,
  protocol,
}: SwapTokensQuery & { backgroundApi: BackgroundApi; signal?: AbortSignal }): Promise<SwapToken[]> {
  // For all networks, the address is held back and describeSwapAccount is skipped, so neither a
  // key nor the inscription check is sent. The accountId still goes along in the call's options.
  const isOfOneNetwork = !networkHelpers.isAllNetwork({ networkId })
  const { xpub, ...account } = isOfOneNetwork
    ? await describeSwapAccount({ backgroundApi, accountId, accountAddress, networkId })
    : {}
  return backgroundApi.callServer(
    'fetchSwapTokens',
    {
      protocol: protocol === ESwapTabSwitchType.LIMIT ? EProtocolOfExchange.LIMIT : EProtocolOfExchange.SWAP,
      networkId,
      keywords,
      limit,
      accountAddress: isOfOneNetwork ? accountAddress : undefined,
      accountNetworkId,
      skipReservationValue: true,
      onlyAccountTokens,
      accountXpub: xpub,
      ...account,
    },
    { accountId, signal },
  )
}
