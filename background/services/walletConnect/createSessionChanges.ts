import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { ISignClient } from '@walletconnect/types'

const storageKey = 'changes'

/**
 * A change may reach its site although the wallet is closed meanwhile, or takes it back for want of an answer. Such sites
 * are told what the wallet holds, also after a restart, until that has arrived.
 */
export async function createSessionChanges({
  wallet,
  share,
}: {
  wallet: ISignClient
  share: (origin: string) => Promise<void>
}) {
  const { heartbeat, relayer, storage } = wallet.core
  const unsettled = new Set<string>(await storage.getItem<string[]>(storageKey))
  const running = new Set<string>()

  const store = () => storage.setItem(storageKey, [...unsettled])

  heartbeat.on('heartbeat_pulse', () => {
    if (!relayer.connected) return
    for (const origin of unsettled) {
      if (running.has(origin)) continue
      void runAndLogFailure('A site could not be told what the wallet holds', () => share(origin))
    }
  })

  return {
    /** One at a time for each site. */
    run: async (origin: string, change: () => Promise<void>): Promise<void> => {
      running.add(origin)
      try {
        unsettled.add(origin)
        await store()
        await change()
        unsettled.delete(origin)
        await store()
      } finally {
        running.delete(origin)
      }
    },
  }
}
