/*
 * Loads the stored clients into a map once and then hands out these same objects, so a change to
 * one is seen by whoever asks next, even before `save` writes it to the store.
 */
import type { Home } from '../Service'
import type { Client } from './Client'

const mostReceipts = 200

/** All installations that have registered here, kept over restarts with what they have read. */
export const createClientBook = ({ openStore }: Pick<Home, 'openStore'>) => {
  const read = async () => {
    const store = await openStore<Client>('notifications')
    const clients = new Map<string, Client>()
    for (const { key, value } of store.getRange()) clients.set(key, value)
    return { store, clients }
  }
  // Holds the promise, not its result, so that calls during the first load share one map.
  let reading: ReturnType<typeof read> | undefined
  const open = () => (reading ??= read())

  return {
    list: async (): Promise<Client[]> => [...(await open()).clients.values()],
    /** A new one for who was never here. */
    get: async (instanceId: string): Promise<Client> => {
      const { clients } = await open()
      const known = clients.get(instanceId)
      if (known) return known
      const client: Client = {
        instanceId,
        info: {},
        settings: { pushEnabled: true, accountActivityPushEnabled: true },
        accounts: [],
        receipts: [],
        blocked: [],
      }
      // Only in memory until it is saved.
      clients.set(instanceId, client)
      return client
    },
    save: async (client: Client): Promise<void> => {
      // The newest come first, so of 203 receipts the three oldest go, from the shared object too.
      client.receipts.splice(mostReceipts)
      await (await open()).store.put(client.instanceId, client)
    },
  }
}
