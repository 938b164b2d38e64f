/*
 * Reads the token transfers out of a transaction's instructions, groups them by destination and
 * looks up the mint of each group. Two extensions of a mint matter: a multiplier for amounts that
 * are shown, and a fee that is kept from transfers. A group gives up to two sentences in the
 * language of the app, or none if its lookup fails. The groups are looked up side by side, and
 * their warnings keep the order in which the destinations first appear.
 */
import { BigNumber } from 'bignumber.js'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { readFields } from '@shared/helpers/readFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { ClientSol } from '../client/ClientSol'
import type { SolanaInstruction } from '../transactions/message'
import { readTokenTransfer } from '../transactions/tokenTransfers'
import type { TokenTransfer } from '../transactions/tokenTransfers'

type Context = {
  client: Pick<ClientSol, 'getAccountInfo' | 'getEpoch'>
  getToken: (address: string) => Promise<Pick<TokenInfo, 'symbol'> | null>
}

/** Where a token's own rules make more or less of a payment than its amount says. */
export async function listWarnings({
  instructions,
  ...context
}: Context & { instructions: SolanaInstruction[] }): Promise<string[]> {
  // Instructions that are no token transfer drop out here, since flatMap flattens the empty list.
  const transfers = instructions.flatMap((step) => readTokenTransfer(step) ?? [])
  const warnings = await Promise.all(
    [...new Set(transfers.map(({ destination }) => destination))].map((account) =>
      // A node that is silent stops no payment.
      warnOfPayment({
        ...context,
        parts: transfers.filter(({ destination }) => destination === account),
      }).catch(() => []),
    ),
  )
  return warnings.flat()
}

async function warnOfPayment({
  client,
  getToken,
  parts,
}: Context & { parts: TokenTransfer[] }): Promise<string[]> {
  // The first part speaks for all, as a token account holds a single mint.
  const [{ mint = '', decimals = 0 } = {}] = parts
  const { extensions } = (await client.getAccountInfo({ address: mint }))?.token ?? {}
  const rules = Array.isArray(extensions) ? extensions.map(readFields) : []
  const findRule = (name: string) => rules.find(({ extension }) => extension === name)?.state
  const [scale, feeRule] = [findRule('scaledUiAmountConfig'), findRule('transferFeeConfig')]
  // A mint with neither rule costs no request for the epoch or the symbol.
  if (!scale && !feeRule) return []

  const multiplier = scale ? readMultiplier(scale) : toDecimal(1)
  const takeFee = feeRule ? createFee({ rule: feeRule, epoch: await client.getEpoch() }) : () => 0n
  const units = parts.reduce((sum, { amount }) => sum + amount, 0n)
  // The fee is worked out for each transfer and then summed. Rounding and the maximum apply to
  // each one, so a fee on the total could come out lower.
  const fee = parts.reduce((sum, { amount }) => sum + takeFee(amount), 0n)
  const symbol = (await getToken(mint))?.symbol || accountHelpers.shortenAddress({ address: mint })
  const write = (id: ETranslations, amount: string) =>
    appLocale.intl.formatMessage({ id }, { amount: formatWholeAmount(amount), symbol })
  // Cut to the decimals of the token, never rounded up; the zeros at the end go when the text is
  // written. 1.5 times 10 becomes 15.000000 and is shown as 15.
  const counted = multiplier.times(writeAmount({ units, decimals })).toFixed(decimals, BigNumber.ROUND_DOWN)
  return [
    ...(multiplier.eq(1) ? [] : [write(ETranslations.sig_token_scaled, toDecimal(counted).toFixed())]),
    ...(fee > 0n ? [write(ETranslations.sig_token_fee, writeAmount({ units: units - fee, decimals }))] : []),
  ]
}

/** By which others multiply what the chain counts, as after a split of shares. */
function readMultiplier(rule: unknown): BigNumber {
  const { multiplier, newMultiplier, newMultiplierEffectiveTimestamp: start } = readFields(rule)
  // The start is in seconds and the clock in milliseconds. The new multiplier holds from the very
  // moment of its start.
  return toDecimal(String(Number(start) * 1000 <= Date.now() ? newMultiplier : multiplier))
}

/** What the token keeps of a transfer. */
function createFee({ rule, epoch }: { rule: unknown; epoch: number }): (units: bigint) => bigint {
  const { olderTransferFee, newerTransferFee } = readFields(rule)
  const newer = readFields(newerTransferFee)
  // The newer fee holds from its epoch on, that epoch included; before it, the older one still
  // does.
  const { transferFeeBasisPoints, maximumFee } =
    epoch >= Number(newer.epoch) ? newer : readFields(olderTransferFee)
  const [points, most] = [BigInt(Number(transferFeeBasisPoints)), BigInt(Number(maximumFee))]
  return (units) => {
    // Adding 9999 before the division rounds up, so any rate above zero takes at least one unit: 1
    // unit at 100 points gives 10,099 / 10,000, which is 1. A rate of zero still gives 0.
    const fee = (units * points + 9999n) / 10_000n
    return fee < most ? fee : most
  }
}
