/*
 * Gives a slot the account and network that the connection records hold for its site, without
 * announcing the change. A scene without a site, or a site without a record for this slot, leaves
 * the choice alone.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { parseChoice } from './initFromStorage'
import { readSceneInfo, type Slot } from './readSlots'
import { updateSelectedAccount } from './updateSelectedAccount'

/** A connected site was given another account or network than its slot shows. */
export async function followConnectedSite(get: Getter, set: Setter, { num }: Slot): Promise<void> {
  const { sceneUrl } = readSceneInfo(get)
  if (!sceneUrl) return
  const connected = await backgroundApiProxy.simpleDb.dappConnection.getAccountSelectorMap({ sceneUrl })
  const choice = connected?.[num]
  if (!choice) return
  await updateSelectedAccount(get, set, {
    num,
    // The previous choice is ignored, so a field that the connection lacks ends up unset instead
    // of keeping its old value.
    builder: () => parseChoice(choice),
    updateMeta: { eventEmitDisabled: true, isFromSite: true },
  })
}
