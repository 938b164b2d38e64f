/*
 * Puts a new wallet into slot 0 by way of changeSelectedAccount, which also settles the address
 * type. The othersWalletAccountId is cleared explicitly because the change is merged over the old
 * choice, where it would otherwise survive beside the new indexed account.
 */
import type { Getter, Setter } from 'jotai'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { changeSelectedAccount } from './changeSelectedAccount'
import { readSelectedAccount } from './readSlots'
import type { NewWallet } from './withFinalizeWalletSetupStep'

/** Selects a wallet that was just created, on the network where the user is. */
export async function autoSelectToCreatedWallet(
  get: Getter,
  set: Setter,
  { wallet, indexedAccount }: NewWallet,
): Promise<void> {
  const num = 0
  await changeSelectedAccount(get, set, {
    num,
    change: {
      walletId: wallet.id,
      focusedWallet: wallet.id,
      indexedAccountId: indexedAccount?.id,
      othersWalletAccountId: undefined,
      networkId: readSelectedAccount(get, { num }).networkId ?? FALLBACK_NETWORK_ID,
    },
  })
}
