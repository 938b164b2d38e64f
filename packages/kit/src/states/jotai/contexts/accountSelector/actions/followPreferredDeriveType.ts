/*
 * Looks up the preferred address type for the slot's present choice and writes it to the slot
 * without announcing it, provided the type differs and the choice is still the one asked about.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { readSceneInfo, readSelectedAccount, type Slot } from './readSlots'
import { updateSelectedAccountDeriveType } from './slotChanges'

/** Takes over the address type that the user has made the preferred one elsewhere. */
export async function followPreferredDeriveType(get: Getter, set: Setter, { num }: Slot): Promise<void> {
  const selectedAccount = readSelectedAccount(get, { num })
  const deriveType = await backgroundApiProxy.serviceAccountSelector.getGlobalDeriveType({
    selectedAccount,
    sceneName: readSceneInfo(get).sceneName,
  })
  if (!deriveType || deriveType === selectedAccount.deriveType) return
  // The slot may have changed during the lookup, and the answer would then belong to an earlier
  // choice. Comparing references is enough, as each change puts in a new object.
  if (readSelectedAccount(get, { num }) !== selectedAccount) return
  const updateMeta = { eventEmitDisabled: true }
  await updateSelectedAccountDeriveType(get, set, { num, deriveType, updateMeta })
}
