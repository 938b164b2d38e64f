import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import {
  accountSelectorStorageFailedAtom,
  accountSelectorStorageReadyAtom,
  selectedAccountsAtom,
  type AccountSelectorSceneInfo,
} from '../atoms'
import { isSameChoice } from './isSameChoice'
import { mutexSaveToStorage } from './saveToStorage'

type StoredChoices = Record<number, object | undefined>

const fields = [
  'walletId',
  'indexedAccountId',
  'othersWalletAccountId',
  'networkId',
  'deriveType',
  'focusedWallet',
] as const satisfies (keyof SelectedAccount)[]

/** Leaves out what else a record holds, what can't be read, and empty texts: connections have those for what is missing. */
export function parseChoice(stored: object | undefined): SelectedAccount {
  const choice: SelectedAccount = {}
  for (const field of fields) {
    const value: unknown = stored && Reflect.get(stored, field)
    if (typeof value === 'string' && value) choice[field] = value
  }
  return choice
}

const parseChoices = (stored: StoredChoices): Record<number, SelectedAccount> =>
  Object.fromEntries(Object.entries(stored).map(([num, choice]) => [num, parseChoice(choice)]))

/** For a connected site, the accounts that it sees win over what was chosen last. */
async function readStoredChoices({ sceneName, sceneUrl }: AccountSelectorSceneInfo) {
  const { accountSelector, dappConnection } = backgroundApiProxy.simpleDb
  const connected =
    sceneName === EAccountSelectorSceneName.discover && sceneUrl
      ? await dappConnection.getAccountSelectorMap({ sceneUrl })
      : undefined
  const stored = connected ?? (await accountSelector.getSelectedAccountsMap({ sceneName, sceneUrl }))
  return stored && parseChoices(stored)
}

async function loadChoices(scene: AccountSelectorSceneInfo) {
  const { serviceAccountSelector: service } = backgroundApiProxy
  const stored = await readStoredChoices(scene)
  const choices =
    scene.sceneName === EAccountSelectorSceneName.swap
      ? await service.mergeHomeDataToSwapMap({ swapMap: stored })
      : stored
  return (
    choices && service.fixDeriveTypesForInitAccountSelectorMap({ ...scene, selectedAccountsMapInDB: choices })
  )
}

/** Restores the scene's choices. Without them the store isn't ready, and nothing may be saved over them. */
export async function initFromStorage(
  get: Getter,
  set: Setter,
  scene: AccountSelectorSceneInfo,
): Promise<void> {
  const known = get(selectedAccountsAtom())
  set(accountSelectorStorageFailedAtom(), false)
  try {
    await mutexSaveToStorage.waitForUnlock()
    const choices = await loadChoices(scene)
    // The user has chosen meanwhile, and it is stored by now.
    const isOutdated = get(accountSelectorStorageReadyAtom()) && get(selectedAccountsAtom()) !== known
    if (isOutdated) return initFromStorage(get, set, scene)
    if (choices && !isSameChoice(choices, known)) set(selectedAccountsAtom(), choices)
    set(accountSelectorStorageReadyAtom(), true)
  } catch (error) {
    set(accountSelectorStorageFailedAtom(), !get(accountSelectorStorageReadyAtom()))
    throw error
  }
}
