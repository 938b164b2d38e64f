import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Semaphore } from '@shared/helpers/Semaphore'
import { accountSelectorStorageFailedAtom, activeAccountsAtom } from '../atoms'
import { isSameChoice } from './isSameChoice'
import { readActiveAccount, readSelectedAccount, type Slot } from './readSlots'
import { updateSelectedAccountDeriveType } from './slotChanges'

/** One after the other, so that what was read last is what stays. */
const reloads = new Semaphore()

async function reload(get: Getter, set: Setter, { num }: Slot): Promise<void> {
  const selectedAccount = readSelectedAccount(get, { num })
  const { activeAccount } =
    await backgroundApiProxy.serviceAccountSelector.buildActiveAccountInfoFromSelectedAccount({
      selectedAccount,
    })
  set(accountSelectorStorageFailedAtom(), false)
  // Whoever waits for the reload reads the account afterwards, and must not get that of an earlier choice.
  if (readSelectedAccount(get, { num }) !== selectedAccount) return reload(get, set, { num })
  if (!isSameChoice(activeAccount, readActiveAccount(get, { num }))) {
    set(activeAccountsAtom(), (accounts) => ({ ...accounts, [num]: activeAccount }))
  }
  const { deriveType, network, wallet } = activeAccount
  if (!wallet || !network || deriveType === selectedAccount.deriveType) return
  // The choice named an address type that the network doesn't have.
  const updateMeta = { eventEmitDisabled: true }
  await updateSelectedAccountDeriveType(get, set, { num, deriveType, updateMeta })
}

/** Finds out what the slot's choice stands for now. */
export const reloadActiveAccount = (get: Getter, set: Setter, slot: Slot): Promise<void> =>
  reloads.runExclusive(async () => {
    try {
      await reload(get, set, slot)
    } catch (error) {
      set(accountSelectorStorageFailedAtom(), !readActiveAccount(get, slot).ready)
      throw error
    }
  })
