import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { stableStringify } from '@shared/helpers/stableStringify'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'

/** What came of connecting to another wallet. */
export type ExternalConnectResult = {
  connectionInfo: ExternalWalletConnectionInfo
  accountInfo: {
    /** By network id or implementation; several are joined by ",". */
    addresses: Record<string, string>
    /** Always there after WalletConnect. */
    networkIds?: string[]
    impl: string
    createAtNetwork: string
    name: string
  }
  /** On which the other wallet is, but which this one doesn't know. */
  notSupportedNetworkIds?: string[]
}

/** A page's own provider gives one account, a WalletConnect session one for all EVM networks and for each other one. */
export function buildExternalAccounts({ connectionInfo, accountInfo }: ExternalConnectResult): DBAccount[] {
  const common = {
    type: EDBAccountType.VARIANT,
    name: '',
    connectionInfoRaw: stableStringify(connectionInfo),
    addresses: {},
    connectedAddresses: accountInfo.addresses,
    selectedAddress: {},
    address: '',
    pub: '',
    path: '',
    coinType: '',
  }
  if (!connectionInfo.walletConnect) {
    const { impl, createAtNetwork, networkIds: networks } = accountInfo
    const id = accountHelpers.buildExternalAccountId({ connectionInfo })
    return [{ ...common, id, impl, createAtNetwork, networks }]
  }
  const accounts = new Map<string, DBAccount>()
  for (const networkId of checkIsDefined(accountInfo.networkIds)) {
    const id = accountHelpers.buildExternalAccountId({ connectionInfo, networkId })
    const { isMergedNetwork } = accountHelpers.getWalletConnectMergedNetwork({ networkId })
    if (accounts.has(id)) continue
    accounts.set(id, {
      ...common,
      id,
      impl: networkHelpers.getNetworkImpl({ networkId }),
      createAtNetwork: networkId,
      networks: isMergedNetwork ? undefined : [networkId],
    })
  }
  return [...accounts.values()]
}
