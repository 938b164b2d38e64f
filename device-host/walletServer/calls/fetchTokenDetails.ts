/*
 * Looks up token details by contract address, taking the addresses either from a search text or
 * from a list, and adds balances for an account if a valid one is given.
 */
import type { Call } from '../Call'
import { nativeTokenOf } from '../chain/nativeTokenOf'
import { parseAddress } from '../chain/parseAddress'
import { readTokenDetails } from '../chain/readTokenDetails'
import { readTokens } from '../chain/readTokens'
import { readAddresses, readNetwork } from '../readInput'

/** A node knows tokens by address only, so a search finds nothing by name. */
export const fetchTokenDetails: Call<'fetchTokenDetails'> = async (context) => {
  const { input } = context
  const network = readNetwork(context)
  // Any string makes this a search, and `contractList` is then ignored, the native coin included.
  const isSearch = typeof input.keywords === 'string'
  const listed: unknown[] = Array.isArray(input.contractList) ? input.contractList : []
  // `readAddresses` reads a named field, so both sources are wrapped under one name.
  const contracts = readAddresses({ contracts: isSearch ? [input.keywords] : listed }, 'contracts')
  const native = !isSearch && listed.includes('') ? [nativeTokenOf(network)] : []
  return readTokenDetails({
    network,
    tokens: [...native, ...(await readTokens({ network, contracts }))],
    address: parseAddress(input.accountAddress),
  })
}
