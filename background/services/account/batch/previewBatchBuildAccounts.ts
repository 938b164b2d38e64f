import type { PreparedAccount } from '@chains/base/types'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { batchBuildAccounts } from './batchBuildAccounts'
import type { AccountsBatch, BatchContext } from './batchBuildAccounts'
import { buildBatchCreateAccountsNetworksParams } from './buildBatchCreateAccountsNetworksParams'
import { getHwAllNetworkPrepareAccountsResponse } from './getHwAllNetworkPrepareAccountsResponse'

type Preview = Pick<
  AccountsBatch,
  'walletId' | 'networkId' | 'deriveType' | 'indexes' | 'saveToCache' | 'isVerifyAddressAction'
> & {
  /** The device shows each address. */
  showOnKelvra?: boolean
}

/** Derives accounts to show them. Nothing is stored. */
export async function previewBatchBuildAccounts({
  showOnKelvra,
  backgroundApi,
  networkAccountsCache,
  ...batch
}: Preview & Omit<BatchContext, 'flow'>): Promise<{ accountsForCreate: PreparedAccount[] }> {
  const { serviceAccount, serviceHardwareUI, serviceQrWallet } = backgroundApi
  const { walletId, networkId, deriveType, indexes } = batch
  await serviceQrWallet.exportMissingKeys({ walletId, places: [{ networkId, deriveType }], indexes })
  const context = { backgroundApi, networkAccountsCache }
  const deviceParams = await serviceAccount.getWalletDeviceParams({
    walletId,
    hardwareCallContext: EHardwareCallContext.USER_INTERACTION,
  })
  const build = async () => {
    const customNetworks = [{ networkId, deriveType }]
    const hwAllNetworkPrepareAccountsResponse = await getHwAllNetworkPrepareAccountsResponse({
      ...batch,
      ...context,
      deviceParams,
      showOnKelvra,
      networksParams: await buildBatchCreateAccountsNetworksParams({
        backgroundApi,
        walletId,
        customNetworks,
      }),
    })
    return batchBuildAccounts({
      ...batch,
      ...context,
      hwAllNetworkPrepareAccountsResponse,
      skipDeviceCancel: true,
    })
  }
  return serviceHardwareUI.withHardwareProcessing(build, { deviceParams })
}
