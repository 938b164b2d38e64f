/*
 * Writes a slot's choice to storage, then its address type as the preferred one, then the home
 * page's record where the two scenes share an account, and last tells the event bus. All of it
 * runs under one lock, for which initFromStorage also waits before it reads. The readiness flag
 * and the slot's update meta come from the store, so updateSelectedAccount sets the meta before it
 * saves.
 */
import type { Getter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import { Semaphore } from '@shared/helpers/Semaphore'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import {
  accountSelectorStorageReadyAtom,
  accountSelectorUpdateMetaAtom,
  defaultSelectedAccount,
  type AccountSelectorSceneInfo,
} from '../atoms'
import { isSameChoice } from './isSameChoice'
import type { Slot } from './readSlots'

export type ChoiceOfSlot = AccountSelectorSceneInfo & Slot & { selectedAccount: SelectedAccount }

const { home, homeUrlAccount, swap } = EAccountSelectorSceneName

/** One save at a time, in the order of the changes. */
export const mutexSaveToStorage = new Semaphore()

export const saveToStorage = (get: Getter, choice: ChoiceOfSlot): Promise<void> =>
  mutexSaveToStorage.runExclusive(() => save(get, choice))

async function save(get: Getter, choice: ChoiceOfSlot): Promise<void> {
  const { sceneName, num, selectedAccount } = choice
  // What is stored hasn't been read yet.
  if (!get(accountSelectorStorageReadyAtom())) return
  // A choice equal to the empty default isn't written, so the slot's earlier record stays.
  if (isSameChoice(selectedAccount, defaultSelectedAccount())) return
  const { othersWalletAccountId: accountId } = selectedAccount
  // This scene only stores URL accounts. Any other account shown there is left out.
  if (sceneName === homeUrlAccount && !accountHelpers.isUrlAccountFn({ accountId })) return

  const { accountSelector } = backgroundApiProxy.simpleDb
  const stored = await accountSelector.getSelectedAccount(choice)
  // What the home page chose since then isn't stored for the swap page, though it showed it.
  if (sceneName !== swap && isSameChoice(stored, selectedAccount)) return
  await accountSelector.saveSelectedAccount(choice)
  // A slot without meta counts as a change of its own, and is announced.
  const { eventEmitDisabled = false } = get(accountSelectorUpdateMetaAtom())[num] ?? {}
  await backgroundApiProxy.serviceAccountSelector.saveGlobalDeriveType({ ...choice, eventEmitDisabled })
  await saveForHome(choice)
  // Comes last, so that listeners who read the storage find both records written.
  if (!eventEmitDisabled) appEventBus.emit(EAppEventBusNames.AccountSelectorSelectedAccountUpdate, choice)
}

/** The swap page and the home page have one account between them. */
async function saveForHome(choice: ChoiceOfSlot): Promise<void> {
  // The home page's own choice was stored by the caller.
  if (choice.sceneName === home) return
  const { serviceAccountSelector, simpleDb } = backgroundApiProxy
  if (!(await serviceAccountSelector.shouldSyncWithHome(choice))) return
  // Whatever slot the choice came from, it goes to the home page's slot 0.
  const slot = { sceneName: home, num: 0 }
  const selectedAccount = accountSelectorUtils.buildMergedSelectedAccount({
    data: await simpleDb.accountSelector.getSelectedAccount(slot),
    mergedByData: choice.selectedAccount,
  })
  // Written directly, as the lock is still held: a nested saveToStorage would wait for the save
  // that it is part of. No event is emitted for the home record.
  if (selectedAccount) await simpleDb.accountSelector.saveSelectedAccount({ ...slot, selectedAccount })
}
