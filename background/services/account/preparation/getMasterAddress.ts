import type { BackgroundApi } from '@background/api/BackgroundApi'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { AllNetworkAccountInfo } from '../allNetworks/AllNetworkAccountInfo'

/** The address that stays, where the one to receive at changes. Empty when there is none. */
export async function getMasterAddress({
  backgroundApi: { serviceAccount, serviceSetting },
  networkAccount,
  allNetworkAccountInfo,
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkAccount?: NetworkAccount
  /** Where there is no network account. */
  allNetworkAccountInfo?: Pick<AllNetworkAccountInfo, 'accountId' | 'apiAddress'>
  networkId: string
}): Promise<{ masterAddress: string }> {
  if (!networkHelpers.isBTCNetwork(networkId) || !(await serviceSetting.getEnableBTCFreshAddress())) {
    return { masterAddress: (networkAccount?.address ?? allNetworkAccountInfo?.apiAddress) || '' }
  }
  const accountId = allNetworkAccountInfo?.accountId
  const account =
    networkAccount ?? (accountId ? await serviceAccount.getAccount({ accountId, networkId }) : undefined)
  return { masterAddress: account?.addressDetail.masterAddress || account?.address || '' }
}
