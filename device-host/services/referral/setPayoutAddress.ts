import { readText } from '../../readFields'
import { ServerError } from '../ServerError'
import type { CallContext } from '../Service'
import { readAddress } from '../wallet/readInput'
import { openReferralBook } from './openReferralBook'
import { sayIn } from './sayIn'

/** Where the member's rewards go, as the chain writes it. Refuses what can't receive them. */
export const readPayoutAddress = async ({ input, chains, locale }: CallContext) => {
  const networkId = readText(input, 'networkId')
  const served = chains.find(({ network, hasPerps }) => hasPerps && network.id === networkId)
  const address = served && (await readAddress({ chain: served, value: input.address }))
  // Dollars can't go to the zero address: the payment would fail, and count as made.
  if (address && !/^0x0+$/.test(address)) return { networkId, address }
  throw new ServerError({ code: 400, message: sayIn(locale)('wrongAddress') })
}

export const setPayoutAddress = async (
  { openStore }: CallContext,
  userId: string,
  payoutAddress: Awaited<ReturnType<typeof readPayoutAddress>>,
): Promise<void> =>
  openReferralBook({ openStore }).change(
    ({ members, getMember }) => void members.putSync(userId, { ...getMember(userId), payoutAddress }),
  )
