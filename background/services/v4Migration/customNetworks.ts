/*
 * Collects what the user had set up for networks in the previous version: own node addresses per
 * network, and added EVM networks with their tokens. Both exported functions first ask whether the
 * old database exists and give undefined if not, before touching any other store. They then join
 * the persisted state, whose shape is checked level by level before use, with the network records
 * of the database and the list kept from the server.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import type { V4CustomRpcUrls, V4NetworkWithTokens } from '@shared/types/v4Migration'
import type { V4DBNetwork } from '@shared/types/v4Records'

type Background = { backgroundApi: BackgroundApi }

/** Nothing where the previous version left no database, or no node of the user's own. */
export async function getV4CustomRpcUrls({
  backgroundApi: { v4dbHubs },
}: Background): Promise<V4CustomRpcUrls[] | undefined> {
  if (!(await v4dbHubs.v4localDbExists())) return undefined
  const urls = (await v4dbHubs.v4stateDb.stateData)?.settings?.customNetworkRpcMap
  if (!isPlainObject(urls)) return undefined
  const { records } = await v4dbHubs.v4localDb.getAllRecords({ name: 'Network' })
  // Later pairs replace earlier ones in the Map below, so where both sources know an id, the name
  // from the database record wins.
  const networks = [...(await v4dbHubs.v4simpleDb.serverNetworks.getServerNetworks()), ...records]
  const names = new Map(networks.map((network) => [network?.id, network?.name]))
  // A network that neither source names appears under its id, and a list that is not an array
  // still yields an entry, with no addresses.
  return Object.entries(urls).map(([networkId, list]) => ({
    networkId,
    networkName: names.get(networkId) ?? networkId,
    rpcUrls: Array.isArray(list) ? list.filter((url) => typeof url === 'string') : [],
  }))
}

/** Nothing where the previous version left no database. */
export async function getV4CustomNetworkIncludeTokens({
  backgroundApi,
}: Background): Promise<V4NetworkWithTokens[] | undefined> {
  if (!(await backgroundApi.v4dbHubs.v4localDbExists())) return undefined
  const tokens = await getV4CustomTokenList({ backgroundApi })
  const networks = await getV4CustomEvmNetworks({ backgroundApi })
  return networks.map((network) => ({ network, tokens: tokens?.[network.id] ?? [] }))
}

/** Those that the user added: neither that version itself nor its server knew them. */
async function getV4CustomEvmNetworks({ backgroundApi: { v4dbHubs } }: Background): Promise<V4DBNetwork[]> {
  const db = await v4dbHubs.v4localDb.readyDb
  // Read as pairs because the filter below needs the preset flag, which sits in the second element
  // and not in the network itself.
  const { recordPairs } = await db.withTransaction((tx) => db.txGetAllRecords({ tx, name: 'Network' }))
  const fromServer = (await v4dbHubs.v4simpleDb.serverNetworks.getData()).networksMap
  return recordPairs
    .filter(([{ id, impl }, { preset }]) => impl === IMPL_EVM && !preset && !Object.hasOwn(fromServer, id))
    .map(([network]) => network)
}

type V4Token = V4NetworkWithTokens['tokens'][number]

/** The address is all that the user needs to add it again. */
const isToken = (value: unknown): value is V4Token => typeof readFields(value).address === 'string'

/** By network, of all its accounts, each contract once. */
async function getV4CustomTokenList({
  backgroundApi: { v4dbHubs },
}: Background): Promise<Record<string, V4Token[]> | undefined> {
  const accountTokens = (await v4dbHubs.v4stateDb.stateData)?.tokens?.accountTokens
  if (!isPlainObject(accountTokens)) return undefined
  const byNetwork = Object.entries(accountTokens).map(([networkId, accounts]) => {
    const found = new Map<string, V4Token>()
    for (const list of Object.values(isPlainObject(accounts) ? accounts : {})) {
      for (const token of Array.isArray(list) ? list.filter(isToken) : []) {
        // Lower case makes two spellings of one contract meet: of 0xAB and 0xab the first found is
        // kept, in its own spelling.
        const address = token.address.toLowerCase()
        if (address && !found.has(address)) found.set(address, token)
      }
    }
    return [networkId, [...found.values()]]
  })
  return Object.fromEntries(byNetwork)
}
