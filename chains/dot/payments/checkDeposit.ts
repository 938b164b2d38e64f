import { BalanceLowerMinimum, InsufficientBalance, InvalidTransferValue } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DotAccount } from '../client/ClientDot'

/** What an account must have at least: the network removes it with all that is left below that. */
export type Deposit = { units: bigint; decimals: number; symbol: string }

const write = ({ units, decimals }: Deposit) => formatWholeAmount(writeAmount({ units, decimals }))

/** Too little for a new account would be refused, and the fee gone. */
export function checkRecipientDeposit({
  deposit,
  balance,
  units,
}: {
  deposit: Deposit
  /** The recipient's. */
  balance: bigint
  units: bigint
}): void {
  if (balance + units >= deposit.units) return
  throw new InvalidTransferValue({
    key: ETranslations.form_amount_recipient_deposit,
    info: { amount: write(deposit), unit: deposit.symbol },
  })
}

/** Also names the deposit where that is all that is missing: the account can't be given up then. */
export function checkAvailable({
  deposit,
  account: { free, available },
  cost,
}: {
  deposit: Deposit
  account: DotAccount
  cost: bigint
}): void {
  const { symbol } = deposit
  if (cost <= available) return
  if (cost > free || free - available !== deposit.units) throw new InsufficientBalance({ info: { symbol } })
  throw new InvalidTransferValue({
    key: ETranslations.send_error_reserve,
    info: { amount: write(deposit), token: symbol },
  })
}

/** A little rest is lost. Nothing is left of an account that pays out everything. */
export function checkSenderDeposit({ deposit, rest }: { deposit: Deposit; rest: bigint }): void {
  if (rest <= 0n || rest >= deposit.units) return
  throw new BalanceLowerMinimum({ info: { amount: write(deposit), symbol: deposit.symbol } })
}
