import { AGGREGATE_TOKEN_MOCK_NETWORK_ID } from '@shared/constants/aggregateToken'
import { SEPERATOR } from '@shared/constants/idSeparator'
import { KelvraLocalError } from '@shared/errors'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { RefilledAccount } from '@shared/types/refilledRecords'
import { isHdAccount, isHdWallet, isHwAccount, isHwWallet } from './walletKinds'

const { getNetworkImpl } = networkHelpers

export const buildCustomEvmNetworkId = ({ chainId }: { chainId: string }): string =>
  `${IMPL_EVM}${SEPERATOR}${chainId}`

/** A WalletConnect session has one account for all EVM networks, and one for each other network. */
export function getWalletConnectMergedNetwork({ networkId }: { networkId: string }): {
  isMergedNetwork: boolean
  networkIdOrImpl: string
} {
  const isMergedNetwork = networkHelpers.isEvmNetwork({ networkId })
  return { isMergedNetwork, networkIdOrImpl: isMergedNetwork ? IMPL_EVM : networkId }
}

/**
 * An account of a wallet elsewhere shows one address on all EVM networks. Where that wallet hasn't shared it, nobody may
 * own it: a smart account isn't on every network.
 */
export function isSharedOnNetwork({
  account: { connectionInfo, connectedAddresses, address },
  networkId,
}: {
  account: Pick<RefilledAccount, 'connectionInfo' | 'connectedAddresses' | 'address'>
  networkId: string
}): boolean {
  if (!connectionInfo?.walletConnect) return true
  const shared = connectedAddresses?.[networkId]?.toLowerCase().split(',') ?? []
  return shared.includes(address.toLowerCase())
}

type AccountNetworks = Partial<Pick<DBAccount, 'impl' | 'networks' | 'createAtNetwork'>>

export function isAccountCompatibleWithNetwork({
  account,
  networkId,
}: {
  account: AccountNetworks
  networkId: string
}): boolean {
  if (!networkId) {
    throw new KelvraLocalError('isAccountCompatibleWithNetwork ERROR: networkId is not defined')
  }
  if (networkId === AGGREGATE_TOKEN_MOCK_NETWORK_ID) return true
  if (account.impl && account.impl !== getNetworkImpl({ networkId })) return false
  return !account.networks?.length || account.networks.includes(networkId)
}

/** The network on which to show an account: the given one if it fits, else one of the account's own. */
export function getAccountCompatibleNetwork({
  account,
  networkId,
}: {
  account: AccountNetworks
  networkId?: string
}): string | undefined {
  const { impl, networks = [], createAtNetwork } = account
  const isOtherImpl = (candidate: string) =>
    Boolean(impl) && impl !== getNetworkImpl({ networkId: candidate })

  let candidate = networkId || createAtNetwork
  if (networkHelpers.isAllNetwork({ networkId: candidate })) return candidate
  if (networkId && isOtherImpl(networkId)) candidate = createAtNetwork
  if (networks.length > 0 && !(candidate && networks.includes(candidate))) candidate = networks[0]
  if (!candidate || isOtherImpl(candidate)) return undefined
  if (!networkHelpers.getNetworkChainId({ networkId: candidate })) {
    throw new KelvraLocalError(
      `getAccountCompatibleNetwork ERROR: chainId not found in networkId: ${candidate}`,
    )
  }
  return candidate
}

/** Whether an account gets a new Bitcoin address after each payment. Air-gap wallets can't follow that. */
export function isEnabledBtcFreshAddress({
  accountId,
  walletId,
  networkId,
  enableBTCFreshAddress,
}: {
  accountId?: string
  walletId?: string
  networkId: string
  enableBTCFreshAddress?: boolean
}): boolean {
  if (!enableBTCFreshAddress || !networkHelpers.isBTCNetwork(networkId)) return false
  if (accountId) return isHdAccount({ accountId }) || isHwAccount({ accountId })
  return isHdWallet({ walletId }) || isHwWallet({ walletId })
}
