import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { addDefaultNetworkAccounts } from './addDefaultNetworkAccounts'
import { autoSelectToCreatedWallet } from './autoSelectToCreatedWallet'
import { createHWHiddenWallet } from './createHWHiddenWallet'
import { createHWWallet, type HardwareWalletParams } from './createHWWallet'
import { withFinalizeWalletSetupStep, type NewWallet } from './withFinalizeWalletSetupStep'

const createHWWallets = (
  get: Getter,
  set: Setter,
  { withHidden, ...params }: HardwareWalletParams & { withHidden: boolean },
): Promise<NewWallet> => {
  const { device, hideCheckingDeviceLoading } = params
  return withFinalizeWalletSetupStep({
    createWalletFn: async () => {
      const standard = await createHWWallet(
        get,
        set,
        { ...params, isMockedStandardHwWallet: withHidden, skipDeviceCancel: true },
        { disableAutoSelect: true },
      )
      let walletId = standard.wallet.id
      let hidden: Awaited<ReturnType<typeof createHWHiddenWallet>> | undefined
      if (withHidden) {
        if (!hideCheckingDeviceLoading) {
          await backgroundApiProxy.serviceHardwareUI.showCheckingDeviceDialog(device)
        }
        hidden = await createHWHiddenWallet(get, set, {
          walletId,
          skipDeviceCancel: true,
          hideCheckingDeviceLoading,
        })
        // Of a device whose phrase was restored, it lies where it was before.
        walletId = accountHelpers.buildHwWalletId({ dbDeviceId: hidden.wallet.associatedDevice ?? '' })
      }
      await backgroundApiProxy.serviceAccount.restoreTempCreatedWallet({ walletId })
      if (!hidden) await autoSelectToCreatedWallet(get, set, standard)
      // Whoever mistyped the passphrase would take the new wallet for the known one.
      return { ...standard, hidden, isOverrideWallet: (hidden ?? standard).isOverrideWallet }
    },
    generatingAccountsFn: async ({ hidden, ...standard }) => {
      if (hidden?.indexedAccount) {
        await addDefaultNetworkAccounts(get, set, {
          ...hidden,
          skipDeviceCancel: true,
          hideCheckingDeviceLoading,
        })
      }
      if (standard.indexedAccount) {
        await addDefaultNetworkAccounts(get, set, { ...standard, hideCheckingDeviceLoading })
      }
    },
  })
}

/**
 * Makes the wallet of a device. Where passphrases are on, that is the hidden one that the user opens now: the standard
 * wallet only holds its place.
 */
export const createHWWalletWithHidden = (get: Getter, set: Setter, params: HardwareWalletParams) =>
  createHWWallets(get, set, { ...params, withHidden: Boolean(params.features.passphrase_protection) })

/** Makes the standard wallet of a device alone. */
export const createHWWalletWithoutHidden = (get: Getter, set: Setter, params: HardwareWalletParams) =>
  createHWWallets(get, set, { ...params, withHidden: false })
