import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { PrepareAccountsChainExtraParams } from '@chains/base/types'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** Bitcoin: which address to show, where the account gets a new one after each payment. */
export async function prepareHDOrHWAccountChainExtraParams({
  backgroundApi: { serviceAccount, serviceSetting },
  networkId,
  indexedAccountId,
  deriveType,
  customReceiveAddressPath,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  indexedAccountId?: string
  deriveType: string
  customReceiveAddressPath?: string
}): Promise<PrepareAccountsChainExtraParams | undefined> {
  if (!networkHelpers.isBTCNetwork(networkId)) return undefined
  if (customReceiveAddressPath) return { receiveAddressPath: customReceiveAddressPath }
  if (!indexedAccountId || !(await serviceSetting.getEnableBTCFreshAddress())) return undefined
  try {
    const account = await serviceAccount.getNetworkAccount({ indexedAccountId, deriveType, networkId })
    return { receiveAddressPath: account.addressDetail.receiveAddressPath }
  } catch {
    return undefined
  }
}
