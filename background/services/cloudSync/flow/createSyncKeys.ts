import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { CloudSyncCredential } from '../../../dbs/local/syncItems/RecordSyncManager'
import { createItemSeal } from '../seal/createItemSeal'
import type { ItemSeal } from '../seal/createItemSeal'

export type SyncKeys = { credential: CloudSyncCredential; seal: ItemSeal }

/** What opens the member's items. It takes a stretched key to read, so it is kept until the app is locked. */
export function createSyncKeys({ backgroundApi }: { backgroundApi: BackgroundApi }) {
  let kept: Promise<SyncKeys | undefined> | undefined

  async function open(): Promise<SyncKeys | undefined> {
    const { serviceMasterPassword, servicePassword } = backgroundApi
    const passcode = servicePassword.getCachedPassword()
    const info = passcode && (await serviceMasterPassword.getSecurityPasswordR1InfoSafe({ passcode }))
    if (!info) return undefined
    const { masterPasswordUUID, securityPasswordR1, accountSalt: vudadAccountSalt } = info
    const credential = { masterPasswordUUID, securityPasswordR1, vudadAccountSalt }
    return { credential, seal: await createItemSeal(credential) }
  }

  return {
    /** Nothing while no passcode is remembered: the sync never asks for it. */
    async get(): Promise<SyncKeys | undefined> {
      const opening = (kept ??= open())
      const keys = await opening.catch(() => undefined)
      if (!keys && kept === opening) kept = undefined
      return keys
    },
    forget: () => {
      kept = undefined
    },
  }
}
