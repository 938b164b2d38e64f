import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import type { DBAccount } from '@shared/types/dbAccount'
import { getPrepareHDOrHWAccountsParams } from './getPrepareHDOrHWAccountsParams'
import type { AccountsPreparation } from './getPrepareHDOrHWAccountsParams'

/** The addresses as the device derives and shows them, for the user to compare. */
export async function verifyHWAccountAddresses({
  backgroundApi,
  ...preparation
}: AccountsPreparation & { backgroundApi: BackgroundApi }): Promise<string[]> {
  const { serviceBatchCreateAccount, serviceHardwareUI } = backgroundApi
  const { walletId, networkId, deriveType } = preparation
  if (accountHelpers.isQrWallet({ walletId })) {
    return backgroundApi.serviceQrWallet.verifyAddresses(preparation)
  }
  const { deviceParams, prepareParams } = await getPrepareHDOrHWAccountsParams({
    ...preparation,
    backgroundApi,
    isVerifyAddressAction: true,
  })
  const vault = await vaultFactory.getWalletOnlyVault({ networkId, walletId })
  const { accountType } = await vault.getVaultSettings()

  const getShownAddress = async (account: DBAccount) => {
    if (accountType !== EDBAccountType.VARIANT) return account.address
    if (account.addresses[networkId]) return account.addresses[networkId]
    const networkInfo = await vault.getNetworkInfo()
    return (await vault.buildAccountAddressDetail({ networkId, account, networkInfo })).displayAddress
  }
  const showOnDevice = async () => {
    const shown = 'deviceParams' in prepareParams ? await vault.keyring.batchGetAddresses(prepareParams) : []
    if (shown.length > 0) return shown.map(({ address }) => address)
    const { accountsForCreate } = await serviceBatchCreateAccount.previewBatchBuildAccounts({
      walletId,
      networkId,
      deriveType,
      indexes: prepareParams.indexes,
      showOnKelvra: true,
      isVerifyAddressAction: true,
    })
    return Promise.all(accountsForCreate.map(getShownAddress))
  }
  return serviceHardwareUI.withHardwareProcessing(showOnDevice, {
    deviceParams,
    debugMethodName: 'verifyHWAccountAddresses.prepareAccounts',
  })
}
