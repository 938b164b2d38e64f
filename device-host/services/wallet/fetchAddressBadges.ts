/*
 * Describes the recipient of a payment as its chain sees it, with the remaining marks fixed. A
 * sender that can't be read is passed on as undefined; such a recipient is refused.
 */
import type { Call } from '../Service'
import { findChain, readAddress, refuse } from './readInput'

export const fetchAddressBadges: Call<'fetchAddressBadges'> = async ({ input, chains }) => {
  const served = findChain({ input, chains })
  const to = await readAddress({ chain: served, value: input.toAddress })
  const from = await readAddress({ chain: served, value: input.fromAddress })
  const chain = await served.open()
  const recipient = await chain.describeRecipient({ from, to: to ?? refuse('toAddress must be an address') })
  return { ...recipient, isScam: false, isCex: false, label: '', badges: [] }
}
