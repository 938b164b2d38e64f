/*
 * Tells on which of the asked networks an address is valid. The ids come back in the order of the
 * served chains, and networks not served here just drop out.
 */
import type { Call } from '../Service'
import { readAddress, readTexts } from './readInput'

export const batchValidateAddress: Call<'batchValidateAddress'> = async ({ input, chains }) => {
  const asked = readTexts(input.networkIdList)
  const isValid = await Promise.all(
    chains.map(
      async (chain) =>
        asked.includes(chain.network.id) &&
        (await readAddress({ chain, value: input.accountAddress })) !== undefined,
    ),
  )
  const networkIds = chains.filter((_, index) => isValid[index]).map(({ network }) => network.id)
  return { isValid: networkIds.length > 0, networkIds }
}
