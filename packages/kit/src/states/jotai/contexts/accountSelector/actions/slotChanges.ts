/*
 * Wraps the common changes to a slot, each naming only the fields that it touches. Changes of the
 * focused wallet or address type go straight to updateSelectedAccount, while those of the network
 * or account go through changeSelectedAccount. The returned promise lets callers wait for the
 * change.
 */
import type { Getter, Setter } from 'jotai'
import type { AccountSelectorUpdateMeta } from '../atoms'
import { changeSelectedAccount } from './changeSelectedAccount'
import type { Slot } from './readSlots'
import { updateSelectedAccount } from './updateSelectedAccount'

/** The wallet that the account selector shows opened. */
export const updateSelectedAccountFocusedWallet = (
  get: Getter,
  set: Setter,
  { num, focusedWallet }: Slot & { focusedWallet: string | undefined },
) => updateSelectedAccount(get, set, { num, builder: (choice) => ({ ...choice, focusedWallet }) })

export const updateSelectedAccountNetwork = (
  get: Getter,
  set: Setter,
  { num, networkId }: Slot & { networkId: string },
) => changeSelectedAccount(get, set, { num, change: { networkId } })

/**
 * The builder spreads the choice as it is when the change is made, so wallet, account and network
 * stay. Callers that merely follow another change pass eventEmitDisabled in updateMeta; without
 * it, a stored change is announced.
 */
export const updateSelectedAccountDeriveType = (
  get: Getter,
  set: Setter,
  { num, deriveType, updateMeta }: Slot & { deriveType: string; updateMeta?: AccountSelectorUpdateMeta },
) => updateSelectedAccount(get, set, { num, updateMeta, builder: (choice) => ({ ...choice, deriveType }) })

/** Selects an imported or watch-only account that was just added. */
export const updateSelectedAccountForSingletonAccount = (
  get: Getter,
  set: Setter,
  {
    num,
    networkId,
    walletId,
    othersWalletAccountId,
  }: Slot & { networkId: string; walletId: string; othersWalletAccountId: string },
) =>
  changeSelectedAccount(get, set, {
    num,
    change: {
      networkId,
      walletId,
      othersWalletAccountId,
      indexedAccountId: undefined,
      focusedWallet: walletId,
    },
  })
