/*
 * Tells whether a recipient is a contract and whether the sender has dealt with it before; the
 * remaining fields are constant.
 */
import { EServerInteractedStatus } from '@shared/endpoints/serverEnums'
import type { Call } from '../Call'
import { isContract } from '../chain/isContract'
import { parseAddress } from '../chain/parseAddress'
import { readInteraction } from '../chain/readInteraction'
import { readAddress, readNetwork } from '../readInput'

export const fetchAddressBadges: Call<'fetchAddressBadges'> = async (context) => {
  const { node } = readNetwork(context)
  const to = readAddress(context.input, 'toAddress')
  // The sender may be missing: without a valid one the interaction is UNKNOWN, and the contract
  // check still gets its answer.
  const from = parseAddress(context.input.fromAddress)
  const [isToContract, interacted] = await Promise.all([
    isContract({ node, address: to }),
    from ? readInteraction({ node, from, to }) : EServerInteractedStatus.UNKNOWN,
  ])
  return { isContract: isToContract, isScam: false, isCex: false, interacted, label: '', badges: [] }
}
