/*
 * Merges the history of one account, or of several on different networks, into a single list.
 * `readAccounts` turns the input into accounts, `readHistory` reads them in parallel, and the
 * merged items are sorted and cut to the same limit each account was read with.
 */
import type { Call, CallContext } from '../Call'
import { parseAddress } from '../chain/parseAddress'
import { readHistory } from '../chain/readHistory'
import type { ServedNetwork } from '../createServedNetwork'
import { readFields } from '../../readFields'
import { readAddress, readNetwork, readOwner } from '../readInput'

/** As many as the app keeps of an account. */
const limit = 50

type Account = { network: ServedNetwork; address: string; owner: string }

/** Over all networks, the accounts on those that others serve are left out. */
const readAccounts = (context: CallContext): Account[] => {
  const { input, networks } = context
  if (!Array.isArray(input.allNetworkAccounts)) {
    const address = readAddress(input, 'accountAddress')
    return [{ network: readNetwork(context), address, owner: readOwner(input, address) }]
  }
  return input.allNetworkAccounts.map(readFields).flatMap((fields) => {
    const network = networks.find(({ id }) => id === fields.networkId)
    const address = parseAddress(fields.accountAddress)
    return network && address ? [{ network, address, owner: readOwner(fields, address) }] : []
  })
}

export const fetchHistory: Call<'fetchHistory'> = async (context) => {
  const { tokenAddress } = context.input
  const token = tokenAddress === '' ? '' : parseAddress(tokenAddress)
  // One account that fails to be read fails the whole call.
  const parts = await Promise.all(
    readAccounts(context).map((account) => readHistory({ ...account, tokenAddress: token, limit })),
  )
  // Two accounts with 50 items each give 100, of which the newest 50 stay and `hasMore` is true.
  // Items without a timestamp count as 0 and go last.
  const newestFirst = parts
    .flatMap(({ data }) => data)
    .sort((a, b) => (b.timestamp ?? 0) - (a.timestamp ?? 0))
  // `tokens` and `nfts` come from the uncut parts, so they can cover items dropped here.
  return {
    data: newestFirst.slice(0, limit),
    tokens: Object.assign({}, ...parts.map(({ tokens }) => tokens)),
    nfts: Object.assign({}, ...parts.map(({ nfts }) => nfts)),
    addressMap: {},
    hasMore: newestFirst.length > limit || parts.some(({ hasMore }) => hasMore),
  }
}
