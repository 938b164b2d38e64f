import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { vaultLoaders } from '@chains/registry'
import { forgetRemoved } from './prepareToForget'
import { removeTracesOfOwners } from './removeTracesOfOwners'

/** At the start: the app may have ended between a removal and its clean-up. */
export async function finishRemovals({ backgroundApi }: { backgroundApi: BackgroundApi }): Promise<void> {
  const { serviceDApp, simpleDb } = backgroundApi
  const removals = Object.entries((await simpleDb.appCleanup.getRawData())?.removals ?? {})
  if (removals.length === 0) return
  for (const [id, removal] of removals) {
    await runAndLogFailure('What was kept of removed accounts could not be erased', async () => {
      // Without a chain's code, accounts that stay would seem to have no address, and lose what is theirs.
      const impls = new Set(removal.accounts.map(({ impl }) => impl))
      await Promise.all([...impls].map((impl) => vaultLoaders.get(impl)?.()))
      for (const lostId of await forgetRemoved({ backgroundApi, removal })) {
        await serviceDApp.removeDappConnectionAfterAccountRemove({ accountId: lostId })
        await serviceDApp.removeDappConnectionAfterAccountRemove({ indexedAccountId: lostId })
      }
      await simpleDb.appCleanup.saveRemoval({ id, removal: { ...removal, isForgotten: true } })
    })
  }
  await removeTracesOfOwners({ backgroundApi, removed: [] })
}
