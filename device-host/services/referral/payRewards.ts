import BigNumber from 'bignumber.js'
import type { DollarPayer } from '../../chains/DollarPayer'
import { ownerOf, type ReferralBook, type ReferralPages } from './openReferralBook'
import { smallestPayout } from './settings'

type Payment = { owner: string; rewards: number; paid: number; address: string; settle: () => void }

/** Who is owed something, and where it goes. Members without an address wait. */
const listDue = ({ members, wallets }: ReferralPages): Payment[] => [
  ...Array.from(members.getRange()).flatMap(({ key, value }) => {
    const settle = () => void members.putSync(key, { ...value, paid: value.rewards })
    const { address } = value.payoutAddress ?? {}
    return address ? [{ ...value, owner: ownerOf.member(key), address, settle }] : []
  }),
  ...Array.from(wallets.getRange())
    .filter(({ value }) => value.networkId.startsWith('evm--'))
    .map(({ key, value }) => {
      const settle = () => void wallets.putSync(key, { ...value, paid: value.rewards })
      return { ...value, owner: ownerOf.wallet(key), settle }
    }),
]

/**
 * Pays once in each period. Signing a payment and counting its rewards as paid is one step, and only then it goes out:
 * a kill before leaves both undone, and after it the same bytes go out again.
 */
export const payRewards = async ({
  book,
  payer,
  networkId,
  now,
  period,
}: {
  book: ReferralBook
  payer: DollarPayer
  networkId: string
  now: number
  /** In milliseconds. */
  period: number
}): Promise<void> => {
  await book.change((pages) => {
    const { marks, countPayouts, addPayout, listRewards } = pages
    const current = String(Math.floor(now / period))
    const last = marks.get('period')
    if (last === current) return
    marks.putSync('period', current)
    if (last === undefined) return
    for (const { owner, rewards, paid, address, settle } of listDue(pages)) {
      if (rewards === paid) continue
      const amount = BigNumber.sum(0, ...listRewards(owner, paid).map((reward) => reward.amount))
      if (amount.lt(smallestPayout)) continue
      const number = countPayouts()
      const signed = payer.sign({ number, to: address, amount })
      addPayout({ number, owner, networkId, address, time: now, amount: amount.toFixed(), ...signed })
      settle()
    }
  })
  const { listPayouts, marks } = await book.read()
  const count = await payer.send((from) => listPayouts(from).map(({ bytes }) => bytes))
  if (marks.get('paid') !== String(count)) await marks.put('paid', String(count))
}
