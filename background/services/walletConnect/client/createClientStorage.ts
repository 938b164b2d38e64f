import { Semaphore } from '@shared/helpers/Semaphore'
import type { SignClientTypes } from '@walletconnect/types'
import { entityStores } from '../../../dbs/simple/entityStores'
import { messageLists } from './messageLists'
import { readBigInt, writeBigInt } from './safeJson'

/** Which end of its sessions a client is: the wallet that sites ask, or the one that asks wallets elsewhere. */
export type WalletConnectSide = 'wallet' | 'dapp'

type ClientStorage = NonNullable<SignClientTypes.Options['storage']>

const { appStorage, secureStorage } = entityStores

const startOf = (side: WalletConnectSide) => `walletConnect:${side}:`
const keychainOf = (side: WalletConnectSide) => `${startOf(side)}keychain`

/** All keys of a client lie in one record. */
const isKeychain = (key: string) => key.endsWith('//keychain')

const findMessageList = (key: string) => messageLists[key.slice(key.lastIndexOf('//') + 2)]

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

  const read = (text: string) => JSON.parse(text, readBigInt)
  const listParts = (key: string) => [...texts.keys()].filter((name) => name.startsWith(`${key}/`))
  const readParts = (key: string) => {
    const list = findMessageList(key)
    const parts = list ? listParts(key).map((name) => read(texts.get(name) ?? '')) : []
    return parts.length > 0 ? list?.join(parts) : undefined
  }

  const getItem: ClientStorage['getItem'] = async (key) => {
    const text = isKeychain(key) ? keychain : texts.get(key)
    // Earlier versions of the app have stored lists whole.
    return readParts(key) ?? (text ? read(text) : undefined)
  }
  const storeParts = async (key: string, parts: ReadonlyMap<string, unknown>) => {
    const added = [...parts]
      .filter(([name]) => !texts.has(name))
      .map(([name, part]) => [name, JSON.stringify(part, writeBigInt)] as const)
    if (added.length > 0) await appStorage.multiSet(added.map(([name, text]) => [start + name, text]))
    for (const [name, text] of added) texts.set(name, text)

    const gone = [key, ...listParts(key)].filter((name) => texts.has(name) && !parts.has(name))
    if (gone.length > 0) await appStorage.multiRemove(gone.map((name) => start + name))
    for (const name of gone) texts.delete(name)
  }
  return {
    getItem,
    getKeys: async () => [...texts.keys()],
    getEntries: <Value>() =>
      Promise.all([...texts.keys()].map(async (key) => [key, await getItem<Value>(key)] as [string, Value])),
    // One by one: sealing takes a while, and an older state would take a new session's key away.
    setItem: (key, value) => {
      const list = findMessageList(key)
      if (list) {
        const parts = new Map(list.split(value).map(([name, part]) => [`${key}/${name}`, part]))
        return changes.runExclusive(() => storeParts(key, parts))
      }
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
      return changes.runExclusive(async () => {
        await storeParts(key, new Map())
        await appStorage.removeItem(start + key)
      })
    },
  }
}

/** Without the client, which is large. */
export async function hasStoredSessions({ side }: { side: WalletConnectSide }): Promise<boolean> {
  const names = (await appStorage.getAllKeys(startOf(side))).filter((name) => name.endsWith('//session'))
  return (await appStorage.multiGet(names)).some(([, text]) => text && text !== '[]')
}

/** What isn't erased together with the app's other data. */
export async function removeClientKeys(): Promise<void> {
  await secureStorage.removeItem(keychainOf('wallet'))
  await secureStorage.removeItem(keychainOf('dapp'))
}
