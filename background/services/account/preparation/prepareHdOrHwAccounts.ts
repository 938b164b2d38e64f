import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { PreparedAccount } from '@chains/base/types'
import type { VaultBase } from '@chains/base/VaultBase'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EKelvraErrorClassNames, KelvraError } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { getPrepareHDOrHWAccountsParams } from './getPrepareHDOrHWAccountsParams'
import type { AccountsPreparation, PreparedParams } from './getPrepareHDOrHWAccountsParams'

/** How the dialogs and the session of a hardware device behave around its work. */
export type DeviceDialogOptions = {
  skipCloseHardwareUiStateDialog?: boolean
  skipDeviceCancel?: boolean
  hideCheckingDeviceLoading?: boolean
  skipWaitingAnimationAtFirst?: boolean
}

type PreparedAccounts = {
  vault: VaultBase
  accounts: PreparedAccount[]
  networkId: string
  walletId: string
}

/** Derives accounts without storing them: all that are asked for in one call. */
export async function prepareHdOrHwAccounts({
  backgroundApi,
  skipCloseHardwareUiStateDialog,
  skipDeviceCancel,
  hideCheckingDeviceLoading,
  skipWaitingAnimationAtFirst,
  ...preparation
}: AccountsPreparation & DeviceDialogOptions & { backgroundApi: BackgroundApi }): Promise<PreparedAccounts> {
  const prepared = await getPrepareHDOrHWAccountsParams({ ...preparation, backgroundApi })
  const dialogOptions = {
    skipCloseHardwareUiStateDialog,
    skipDeviceCancel,
    hideCheckingDeviceLoading,
    skipWaitingAnimationAtFirst,
  }
  try {
    defaultLogger.account.accountCreatePerf.prepareHdOrHwAccountsStart(preparation)
    const accounts = await callKeyring({ ...prepared, backgroundApi, dialogOptions })
    defaultLogger.account.accountCreatePerf.prepareHdOrHwAccountsEnd(preparation)
    return accounts
  } catch (error) {
    throw await explainUnsupportedNetwork({ ...preparation, backgroundApi, error })
  }
}

async function callKeyring({
  backgroundApi: { serviceHardwareUI },
  dialogOptions,
  deviceParams,
  prepareParams,
  walletId,
  networkId,
}: PreparedParams & {
  backgroundApi: BackgroundApi
  dialogOptions: DeviceDialogOptions
}): Promise<PreparedAccounts> {
  const vault = await vaultFactory.getWalletOnlyVault({ networkId, walletId })
  const accounts = await serviceHardwareUI.withHardwareProcessing(
    () => vault.keyring.prepareAccounts(prepareParams),
    { ...dialogOptions, deviceParams, debugMethodName: 'keyring.prepareAccounts' },
  )
  return { vault, accounts, networkId, walletId }
}

/** Few chains work with air-gap wallets, which the user can't know. */
async function explainUnsupportedNetwork({
  backgroundApi: { serviceNetwork },
  walletId,
  networkId,
  error,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  networkId: string
  error: unknown
}): Promise<unknown> {
  const className = [
    EKelvraErrorClassNames.VaultKeyringNotDefinedError,
    EKelvraErrorClassNames.KelvraErrorNotImplemented,
  ]
  const isUnsupported = errorHelpers.isErrorByClassName({ error, className })
  if (!isUnsupported || !accountHelpers.isQrWallet({ walletId })) return error
  const network = await serviceNetwork.getNetworkSafe({ networkId })
  return new KelvraError(
    appLocale.intl.formatMessage(
      { id: ETranslations.wallet_unsupported_network_title },
      { network: network?.name ?? '' },
    ),
  )
}
