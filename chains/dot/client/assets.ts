/*
 * Reads the tokens that a network keeps in its Assets pallet: what they are, who holds how much,
 * and what a new holder has to meet. The lookups by key go through readStorage, which asks for
 * many keys in one call and gives one result for each key, in the same order. Callers rely on that
 * order to match results to ids by index. The list of all ids is paged from the node by
 * findAssetIds, which the client memoizes; findHeldAssets goes through that list to find an
 * account's assets.
 */
import { UnreadableAnswerError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { collectPages } from '@shared/helpers/collectPages'
import type { TokenRecord } from '@shared/types/serverToken'
import { readFields } from '@shared/helpers/readFields'
import type { ClientDot } from './ClientDot'
import { readText } from './readText'

/** The most keys that nodes give at once. */
const pageLength = 1000

/**
 * Names and symbols are stored as bytes; anything else gives an empty text.
 */
const toText = (value: unknown): string =>
  value instanceof Uint8Array ? bytesHelpers.bytesToText(value) : ''

/** Some parts of a network's storage, in the order of their keys; undefined for what isn't there. */
async function readStorage({
  client,
  entry,
  keys,
}: {
  client: ClientDot
  entry: string
  keys: unknown[][]
}): Promise<(Record<string, unknown> | undefined)[]> {
  // This return comes before the pallet is looked up. On networks without assets findHeldAssets
  // has no ids, so it ends here and asks the node for no balances.
  if (keys.length === 0) return []
  const { runtime } = await client.getRuntime()
  const { writeKey, codec } = runtime.getStorage('Assets', entry)
  const texts = keys.map((key) => writeKey(...key))
  const method = 'state_queryStorageAt'
  const answer = await client.ask(method, [texts])
  // The answer is a list of change sets, each with its pairs of key and value. Only the first set
  // is read.
  const { changes } = readFields(Array.isArray(answer) ? answer[0] : undefined)
  if (!Array.isArray(changes))
    throw new UnreadableAnswerError(`The node gave no readable answer to ${method}`)
  // Results are found by key, so the order of the node's answer doesn't matter. A key that is
  // missing, or has null for its value, becomes undefined.
  const found = new Map(changes.map(([key, value]) => [key, value]))
  return texts.map((key) => {
    const value: unknown = found.get(key)
    return typeof value === 'string' ? readFields(codec.dec(value)) : undefined
  })
}

/**
 * A network counts as having assets if its runtime knows the call Assets.transfer.
 */
const checkHasAssets = async (client: ClientDot): Promise<boolean> =>
  (await client.getRuntime()).runtime.getArguments('Assets.transfer') !== undefined

/** Assets go by number. One for each, and nothing in the place of what isn't an asset. */
export async function readAssets({
  client,
  networkId,
  assetIds,
}: {
  client: ClientDot
  networkId: string
  assetIds: string[]
}): Promise<(TokenRecord | undefined)[]> {
  // One undefined for each id keeps the result as long as assetIds, so that places still match.
  if (!(await checkHasAssets(client))) return assetIds.map(() => undefined)
  const found = await readStorage({ client, entry: 'Metadata', keys: assetIds.map((id) => [Number(id)]) })
  return found.map(
    (asset, index) =>
      asset && {
        address: assetIds[index] ?? '',
        networkId,
        name: toText(asset.name),
        symbol: toText(asset.symbol),
        decimals: Number(asset.decimals),
        logoURI: '',
        isNative: false,
        riskLevel: 0,
      },
  )
}

/** In the assets' smallest units. */
export async function readAssetBalances({
  client,
  accountAddress,
  assetIds,
}: {
  client: ClientDot
  accountAddress: string
  assetIds: string[]
}): Promise<bigint[]> {
  // The order in the key matters: first the asset's number, then the holder.
  const keys = assetIds.map((id) => [Number(id), accountAddress])
  const found = await readStorage({ client, entry: 'Account', keys })
  // No record means that the account holds nothing of the asset.
  return found.map((account) => (typeof account?.balance === 'bigint' ? account.balance : 0n))
}

/** What the network asks of whoever is to get an asset. Nothing of those who hold it already, or of what isn't one. */
export async function readEntryTerms({
  client,
  accountAddress,
  assetId,
}: {
  client: ClientDot
  accountAddress: string
  assetId: string
}): Promise<{ least: bigint; needsCoins: boolean } | undefined> {
  const id = Number(assetId)
  const [[asset], [account]] = await Promise.all([
    readStorage({ client, entry: 'Asset', keys: [[id]] }),
    readStorage({ client, entry: 'Account', keys: [[id, accountAddress]] }),
  ])
  // An account with a record has met the terms already, and without an asset there are none.
  if (!asset || account) return undefined
  const { min_balance: least, is_sufficient: isSufficient } = asset
  // Only a plain false means that the receiver needs coins as well; if the field is missing, no
  // such need is claimed.
  return { least: typeof least === 'bigint' ? least : 0n, needsCoins: isSufficient === false }
}

/**
 * Walks through the keys of all assets, page by page, and reads the ids out of the keys without
 * fetching the values. With 2500 assets the pages hold 1000, 1000 and 500 keys, and the short one
 * is the last. With exactly 2000, a third, empty page ends the walk.
 */
export async function findAssetIds(client: ClientDot): Promise<string[]> {
  if (!(await checkHasAssets(client))) return []
  const { runtime } = await client.getRuntime()
  const { writeKey, readKey } = runtime.getStorage('Assets', 'Asset')
  const method = 'state_getKeysPaged'
  const found = await collectPages({
    fetchPage: async (last?: string) => {
      // A key written without arguments is the beginning that the keys of all assets share. From
      // the second page on, the last key seen tells the node where to go on.
      const page = await client.ask(method, [writeKey(), pageLength, ...(last ? [last] : [])])
      if (!Array.isArray(page))
        throw new UnreadableAnswerError(`The node gave no readable answer to ${method}`)
      const items = page.map((key) => readText(method, key))
      return { items, next: items.length < pageLength ? undefined : items.at(-1) }
    },
    keyOf: (key) => key,
  })
  return found.map((key) => String(readKey(key)[0]))
}

/** Nodes don't tell what somebody has, so each asset of the network is asked for. */
export async function findHeldAssets({
  client,
  accountAddress,
}: {
  client: ClientDot
  accountAddress: string
}): Promise<string[]> {
  const assetIds = await client.getAssetIds()
  const balances = await readAssetBalances({ client, accountAddress, assetIds })
  // A balance of 0n counts as false, so assets with nothing on them drop out.
  return assetIds.filter((_, index) => balances[index])
}
