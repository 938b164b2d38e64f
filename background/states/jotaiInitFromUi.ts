import { getGlobalAtom } from './globalAtoms'
import { globalJotaiStorageReadyHandler } from './globalJotaiStorageReadyHandler'

/** Gives a screen process its copies of the background's atoms. */
export async function jotaiInitFromUi({ states }: { states: Record<string, unknown> }): Promise<void> {
  await Promise.all(
    Object.entries(states).map(([name, payload]) =>
      getGlobalAtom(name).set({ $$isForceSetAtomWithoutProxy: true, name, payload }),
    ),
  )
  globalJotaiStorageReadyHandler.resolveReady(true)
}
