/*
 * Creates a wallet from a scanned device in the two steps of withFinalizeWalletSetupStep. During
 * onboarding the wallet is also selected, gets default accounts, and slot 0 is moved if none of
 * them fits its choice. Outside onboarding the selection stays untouched and the second step does
 * nothing.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { KelvraLocalError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AirGapAccount, QrDevice } from '@shared/types/airGapWallet'
import { addDefaultNetworkAccounts } from './addDefaultNetworkAccounts'
import { autoSelectToCreatedWallet } from './autoSelectToCreatedWallet'
import { updateSelectedAccount } from './updateSelectedAccount'
import { withFinalizeWalletSetupStep, type NewWallet } from './withFinalizeWalletSetupStep'

/** Makes the wallet of an air-gap device by the keys that it showed. */
export const createQrWalletWithFinalizeSteps = (
  get: Getter,
  set: Setter,
  {
    qrDevice,
    airGapAccounts,
    isOnboarding,
  }: {
    qrDevice?: QrDevice
    airGapAccounts?: AirGapAccount[]
    /** The wallet is selected and gets its first accounts. */
    isOnboarding?: boolean
  },
): Promise<NewWallet> =>
  withFinalizeWalletSetupStep({
    createWalletFn: async () => {
      // Thrown inside the async step, so a missing device reaches the step runner as a rejected
      // promise, not as an exception at the call.
      if (!qrDevice) throw new KelvraLocalError('qrDevice is required')
      const created = await backgroundApiProxy.serviceAccount.createQrWallet({ qrDevice, airGapAccounts })
      if (isOnboarding) await autoSelectToCreatedWallet(get, set, created)
      return created
    },
    generatingAccountsFn: async (created) => {
      if (!isOnboarding) return
      const { addedAccounts } = await addDefaultNetworkAccounts(get, set, created)
      await updateSelectedAccount(get, set, {
        num: 0,
        // Network and address type must both match. If slot 0 is on network A and the only added
        // account is on B, the choice moves to the preset network with type 'default'. If nothing
        // was added, it stays, as there is no account to move towards.
        builder: (choice) => {
          const isThere = addedAccounts.some(
            ({ networkId, deriveType }) => networkId === choice.networkId && deriveType === choice.deriveType,
          )
          // Few chains work with such devices, and the user may have been on another one.
          return isThere || addedAccounts.length === 0
            ? choice
            : { ...choice, networkId: presetNetworksMap.zodoradaz.id, deriveType: 'default' }
        },
      })
    },
  })
