/*
 * Runs the builder on the slot's present choice, puts the result in the store and then saves it.
 * The store changes before the first await, so readers see the new choice while the save still
 * waits its turn.
 */
import type { Getter, Setter } from 'jotai'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { accountSelectorUpdateMetaAtom, selectedAccountsAtom, type AccountSelectorUpdateMeta } from '../atoms'
import { isSameChoice } from './isSameChoice'
import { readSceneInfo, readSelectedAccount, type Slot } from './readSlots'
import { saveToStorage } from './saveToStorage'

/** Replaces a slot's choice, and stores it. */
export async function updateSelectedAccount(
  get: Getter,
  set: Setter,
  {
    num,
    builder,
    updateMeta,
  }: Slot & {
    builder: (previous: SelectedAccount) => SelectedAccount
    updateMeta?: AccountSelectorUpdateMeta
  },
): Promise<void> {
  const previous = readSelectedAccount(get, { num })
  const selectedAccount = builder(previous)
  // An unchanged choice keeps its object and its meta, and triggers no save.
  if (isSameChoice(selectedAccount, previous)) return
  // Set before the save, which reads it. A call without updateMeta clears what an earlier change
  // left.
  set(accountSelectorUpdateMetaAtom(), (metas) => ({ ...metas, [num]: updateMeta }))
  set(selectedAccountsAtom(), (choices) => ({ ...choices, [num]: selectedAccount }))
  await saveToStorage(get, { ...readSceneInfo(get), num, selectedAccount })
}
