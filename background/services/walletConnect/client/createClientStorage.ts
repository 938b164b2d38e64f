import { Semaphore } from '@shared/helpers/Semaphore'
import type { SignClientTypes } from '@walletconnect/types'
import { entityStores } from '../../../dbs/simple/entityStores'
import { readBigInt, writeBigInt } from './safeJson'

/** Which end of its sessions a client is: the wallet that sites ask, or the one that asks wallets elsewhere. */
export type WalletConnectSide = 'wallet' | 'dapp'

type ClientStorage = NonNullable<SignClientTypes.Options['storage']>

const { appStorage, secureStorage } = entityStores

const startOf = (side: WalletConnectSide) => `walletConnect:${side}:`
const keychainOf = (side: WalletConnectSide) => `${startOf(side)}keychain`

/** All keys of a client lie in one record. */
const isKeychain = (key: string) => key.endsWith('//keychain')

/**
 * Where a client keeps its sessions, and their keys sealed. Everything is read before there is a client: one that can't
 * read something takes it for empty, and its sessions for ended.
 */
export async function createClientStorage({ side }: { side: WalletConnectSide }): Promise<ClientStorage> {
  const start = startOf(side)
  const changes = new Semaphore()
  const items = await appStorage.getAllItems(start)
  const texts = new Map(items.map(([name, text]) => [name.slice(start.length), text]))
  let keychain = await secureStorage.getItem(keychainOf(side))

  const getItem: ClientStorage['getItem'] = async (key) => {
    const text = isKeychain(key) ? keychain : texts.get(key)
    return text ? JSON.parse(text, readBigInt) : undefined
  }
  return {
    getItem,
    getKeys: async () => [...texts.keys()],
    getEntries: <Value>() =>
      Promise.all([...texts.keys()].map(async (key) => [key, await getItem<Value>(key)] as [string, Value])),
    // One by one: sealing takes a while, and an older state would take a new session's key away.
    setItem: (key, value) => {
      // A request's large numbers, too: what can't be written would hold up all that comes after it.
      const text = JSON.stringify(value, writeBigInt)
      if (isKeychain(key)) {
        keychain = text
        return changes.runExclusive(() => secureStorage.setItem(keychainOf(side), text))
      }
      texts.set(key, text)
      return changes.runExclusive(() => appStorage.setItem(start + key, text))
    },
    removeItem: (key) => {
      texts.delete(key)
      return changes.runExclusive(() => appStorage.removeItem(start + key))
    },
  }
}

/** Without the client, which is large. */
export async function hasStoredSessions({ side }: { side: WalletConnectSide }): Promise<boolean> {
  const names = (await appStorage.getAllKeys()).filter(
    (name) => name.startsWith(startOf(side)) && name.endsWith('//session'),
  )
  return (await appStorage.multiGet(names)).some(([, text]) => text && text !== '[]')
}

/** What isn't erased together with the app's other data. */
export async function removeClientKeys(): Promise<void> {
  await secureStorage.removeItem(keychainOf('wallet'))
  await secureStorage.removeItem(keychainOf('dapp'))
}
