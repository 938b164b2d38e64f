import type { BigNumber } from 'bignumber.js'
import { readFields } from '@shared/helpers/readFields'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'

type Paid = Pick<AccountHistoryTx, 'decodedTx'>
type AssetTransfer = NonNullable<DecodedTxAction['assetTransfer']>

/**
 * Stands for the recipient of a swap. Two swaps are the same if they bring the same, by whichever provider and deposit
 * address, and not because they cost the same.
 */
const describeOrder = ({ to, isInternalSwap, receives }: AssetTransfer): string =>
  isInternalSwap
    ? receives.map((asset) => [asset.networkId, asset.tokenIdOnNetwork, asset.to].join(' ')).join()
    : to

type Transfer = { what: string; amount: BigNumber; isPlain: boolean }

/** What a transaction pays to whom, in an order that is the same for equal payments. */
function listTransfers({ decodedTx }: Paid): Transfer[] {
  const { networkId, actions, extraInfo } = decodedTx
  // A pay service writes a new invoice for each payment, so the service itself is the recipient.
  const { payService } = readFields(extraInfo)
  return actions
    .flatMap(({ assetTransfer }) =>
      (assetTransfer?.sends ?? []).map(({ to, amount, tokenIdOnNetwork }) => {
        const recipient = payService || to || (assetTransfer && describeOrder(assetTransfer))
        return {
          what: foldEvmCase({ networkId, text: [recipient, tokenIdOnNetwork].join(' ') }),
          amount: toDecimal(amount).abs(),
          isPlain: !assetTransfer?.isInternalSwap && !assetTransfer?.isInternalStaking,
        }
      }),
    )
    .toSorted((a, b) => a.what.localeCompare(b.what) || a.amount.minus(b.amount).toNumber())
}

/** The customers of an exchange share its address, and differ in one of these. */
const customerFields = ['memo', 'note', 'destinationTag', 'paymentId']

/** Which customer of an exchange is paid. Undefined where it isn't known: the chain's own history doesn't tell it. */
function describeCustomer({ decodedTx: { extraInfo } }: Paid): string | undefined {
  if (extraInfo === undefined) return undefined
  const fields = readFields(extraInfo)
  return JSON.stringify(customerFields.map((name) => String(fields[name] ?? '')))
}

const checkIsUnread = ({ decodedTx: { actions } }: Paid): boolean =>
  actions.some(({ functionCall, unknownAction }) => functionCall || unknownAction)

/** What is asked of a contract, empty for a mere payment. Undefined in the chain's own history, which doesn't tell it. */
function describeCall({ decodedTx: { actions, encodedTx, workId } }: Paid): string | undefined {
  if (encodedTx === undefined) return undefined
  if (workId) return actions.every(({ assetTransfer }) => assetTransfer) ? '' : workId
  const { to, data } = readFields(encodedTx)
  // An order is built anew at each try, and known by what it brings.
  const isOwnOrder = actions.some(
    ({ assetTransfer }) => assetTransfer?.isInternalSwap || assetTransfer?.isInternalStaking,
  )
  return to && data && data !== '0x' && !isOwnOrder ? `${String(to)} ${String(data)}`.toLowerCase() : ''
}

const differ = (one?: string, other?: string): boolean =>
  one !== undefined && other !== undefined && one !== other

const compare = (a: Paid, b: Paid, isSame: (a: Transfer, b: Transfer) => boolean): boolean => {
  if (differ(describeCustomer(a), describeCustomer(b))) return false
  const [transfers, others] = [listTransfers(a), listTransfers(b)]
  if (transfers.length === 0 && others.length === 0) {
    // Nobody but the contract knows what it pays.
    const call = checkIsUnread(a) && describeCall(a)
    return Boolean(call) && call === describeCall(b)
  }
  return (
    transfers.length === others.length &&
    transfers.every((transfer, at) => {
      const its = others[at]
      return its?.what === transfer.what && isSame(transfer, its)
    })
  )
}

/** Whether one can be sent in the other's place. Coins that go along with a call don't tell what it does. */
export const compareTransfers = (a: Paid, b: Paid): boolean =>
  !differ(describeCall(a), describeCall(b)) && compare(a, b, ({ amount }, its) => amount.eq(its.amount))

/** The same, but also true for one value in a currency, which is another amount of coins a moment later. */
export const checkIsAlike = (a: Paid, b: Paid): boolean =>
  compareTransfers(a, b) ||
  ([a, b].some(({ decodedTx }) => decodedTx.hasVagueAmount) &&
    compare(a, b, ({ amount }, its) => amount.minus(its.amount).abs().lte(amount.times(0.01))))

/** The same, but also true for another amount: a user who reads that the balance doesn't cover a payment sends less. */
export const checkIsInstead = (a: Paid, b: Paid): boolean =>
  compare(a, b, ({ amount, isPlain }, its) => (isPlain && its.isPlain) || amount.eq(its.amount))
