/*
 * Turns the account that the user picked into a change of one slot, then announces it on the app's
 * event bus. The input is checked before anything is written, so a bad call throws and leaves the
 * slot as it was.
 */
import type { Getter, Setter } from 'jotai'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { changeSelectedAccount } from './changeSelectedAccount'
import { getAutoSelectNetworkIdForAccount } from './getAutoSelectNetworkIdForAccount'
import type { Slot } from './readSlots'

/**
 * The declared never return type lets TypeScript treat picked and walletId as defined after their
 * checks.
 */
function fail(problem: string): never {
  throw new KelvraLocalError(`confirmSelectAccount ERROR: ${problem}`)
}

/** The user has picked an account. */
export async function confirmAccountSelect(
  get: Getter,
  set: Setter,
  {
    num,
    othersWalletAccount,
    indexedAccount,
    autoChangeToAccountMatchedNetworkId,
    forceSelectToNetworkId,
  }: Slot & {
    /** One of the two. */
    othersWalletAccount?: DBAccount
    indexedAccount?: DBIndexedAccount
    autoChangeToAccountMatchedNetworkId?: boolean
    forceSelectToNetworkId?: string
  },
): Promise<void> {
  if (othersWalletAccount && indexedAccount) {
    fail('othersWalletAccount and indexedAccount can not be both defined')
  }
  const picked = indexedAccount ?? othersWalletAccount
  if (!picked) fail('othersWalletAccount and indexedAccount can not be both undefined')
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId: picked.id })
  if (!walletId) fail('walletId is undefined')

  // A forced network wins; an empty string counts as none and falls through to the automatic
  // choice.
  const networkId =
    forceSelectToNetworkId ||
    getAutoSelectNetworkIdForAccount(get, set, {
      num,
      account: othersWalletAccount,
      autoChangeToAccountMatchedNetworkId,
    })
  // The network key is spread in only when there is one, since an undefined value would overwrite
  // the slot's network. The two account ids are the opposite case: one is undefined on purpose, to
  // clear the kind that was not picked.
  await changeSelectedAccount(get, set, {
    num,
    change: {
      ...(networkId && { networkId }),
      walletId,
      othersWalletAccountId: othersWalletAccount?.id,
      indexedAccountId: indexedAccount?.id,
    },
  })
  // Emitted after the awaited change, so listeners that read the slot find the new account.
  appEventBus.emit(EAppEventBusNames.ConfirmAccountSelected)
}
