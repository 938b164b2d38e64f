import { getGlobalAtom } from './globalAtoms'
import type { BackgroundBroadcast } from './SyncRecord'

/** For a screen process that hears of an atom's new value. */
export async function jotaiUpdateFromUiByBgBroadcast(broadcast: BackgroundBroadcast): Promise<void> {
  await getGlobalAtom(broadcast.name).set(broadcast)
}
