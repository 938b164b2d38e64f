/*
 * Reads a slot's choice, its resolved account and the store's scene for the other actions. A slot
 * without an entry yields a default, so callers needn't check for undefined.
 */
import type { Getter } from 'jotai'
import { KelvraLocalError } from '@shared/errors'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { contextStoreDataAtom } from '../../../jotaiContextStore'
import {
  activeAccountsAtom,
  defaultActiveAccountInfo,
  defaultSelectedAccount,
  selectedAccountsAtom,
  type AccountSelectorSceneInfo,
  type ActiveAccountInfo,
} from '../atoms'

export type Slot = { num: number }

/**
 * The default is one shared frozen object, so two reads of an untouched slot are identical.
 * Callers rely on this when they compare references after an await.
 */
export const readSelectedAccount = (get: Getter, { num }: Slot): SelectedAccount =>
  get(selectedAccountsAtom())[num] ?? defaultSelectedAccount()

export const readActiveAccount = (get: Getter, { num }: Slot): ActiveAccountInfo =>
  get(activeAccountsAtom())[num] ?? defaultActiveAccountInfo()

/** The scene that the store was made for. */
export function readSceneInfo(get: Getter): AccountSelectorSceneInfo {
  const info = get(contextStoreDataAtom)?.accountSelectorInfo
  if (!info) throw new KelvraLocalError('The account selector has no scene')
  return { sceneName: info.sceneName, sceneUrl: info.sceneUrl }
}
