/*
 * Tells on which of the asked networks an address is valid. It is parsed once for all, and ids of
 * networks not served here drop out.
 */
import type { Call } from '../Call'
import { parseAddress } from '../chain/parseAddress'

export const batchValidateAddress: Call<'batchValidateAddress'> = async ({ input, networks }) => {
  const asked: unknown[] = Array.isArray(input.networkIdList) ? input.networkIdList : []
  const isAddress = parseAddress(input.accountAddress) !== undefined
  const networkIds = networks.map(({ id }) => id).filter((id) => isAddress && asked.includes(id))
  return { isValid: networkIds.length > 0, networkIds }
}
