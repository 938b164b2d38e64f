import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EAccountSelectorAutoSelectTriggerBy } from '@shared/enums/accountSelectorAutoSelectTriggerBy'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { Semaphore } from '@shared/helpers/Semaphore'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { accountSelectorStorageReadyAtom, type AccountSelectorSceneInfo } from '../atoms'
import { changeSelectedAccount } from './changeSelectedAccount'
import { hasChosenAccount, pickNextAccount } from './pickNextAccount'
import { readSelectedAccount, type Slot } from './readSlots'

export const autoSelectNextAccountMutex = new Semaphore()

const { home, homeUrlAccount, addressInput } = EAccountSelectorSceneName

/** These hold an address that came from a link or that the user looks up, never one that the app has picked. */
const scenesWithoutAutoSelect: EAccountSelectorSceneName[] = [homeUrlAccount, addressInput]

/** A page that is new to the user starts with the account of the home page. */
async function readHomeChoice(): Promise<SelectedAccount> {
  const slot = { sceneName: home, num: 0 }
  return (await backgroundApiProxy.simpleDb.accountSelector.getSelectedAccount(slot)) ?? {}
}

async function findNextAccount(choice: SelectedAccount): Promise<Partial<SelectedAccount> | undefined> {
  const { wallets } = await backgroundApiProxy.serviceAccount.getWallets({ includingAccounts: true })
  if (hasChosenAccount({ wallets, choice })) return undefined
  if (!choice.walletId) {
    const { walletId, indexedAccountId, othersWalletAccountId } = await readHomeChoice()
    const account = { walletId, indexedAccountId, othersWalletAccountId, focusedWallet: walletId }
    if (hasChosenAccount({ wallets, choice: account })) return account
  }
  return pickNextAccount({ wallets, choice })
}

async function selectNextAccount(get: Getter, set: Setter, slot: Slot): Promise<void> {
  if (!get(accountSelectorStorageReadyAtom())) return
  const choice = readSelectedAccount(get, slot)
  const change = await findNextAccount(choice)
  if (!change) return
  // The slot was changed meanwhile, by the user or only in its network.
  if (readSelectedAccount(get, slot) !== choice) return selectNextAccount(get, set, slot)
  await changeSelectedAccount(get, set, { ...slot, change })
}

/** Finds an account for a slot whose own is missing or gone. */
export async function autoSelectNextAccount(
  get: Getter,
  set: Setter,
  { num, sceneName }: AccountSelectorSceneInfo & Slot & { triggerBy?: EAccountSelectorAutoSelectTriggerBy },
): Promise<void> {
  if (scenesWithoutAutoSelect.includes(sceneName)) return
  await autoSelectNextAccountMutex.runExclusive(() => selectNextAccount(get, set, { num }))
}
