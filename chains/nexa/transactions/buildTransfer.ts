/*
 * Turns a transfer given in coins into an encoded transaction, or throws an error with a text for
 * the user. readPayment checks the request; buildTransfer converts the amount, lets composeTx
 * choose among the free coins, and has explain turn a shortage into an error. Coins that aren't
 * free don't pay, but their presence decides which message a short balance gets.
 */
import { InsufficientBalance, LowerTransactionAmountError, MinimumTransferAmountError } from '@shared/errors'
import type { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TransferInfo } from '@shared/types/transferInfo'
import { readOnlyTransfer } from '../../base/payments/readOnlyTransfer'
import { composeTx, LEAST_AMOUNT, listUsable, sumCoins } from './composeTx'
import type { TxShortage } from './composeTx'
import type { EncodedTxNexa, NexaUtxo } from './encodedTx'
import { toOutput } from './nexaTx'

type Units = Pick<ServerNetwork, 'decimals' | 'symbol'>

export type Coins = {
  all: NexaUtxo[]
  /** Those that can be spent now. */
  free: NexaUtxo[]
}

export function readPayment(transfersInfo: TransferInfo[]): TransferInfo {
  const transfer = readOnlyTransfer(transfersInfo)
  // Called for its throw alone: an address that can't be read raises InvalidAddress, and the
  // output with amount 0 is dropped.
  toOutput({ address: transfer.to, amount: 0n })
  return transfer
}

export function buildTransfer({
  transfer: { to: address, amount, isMaxSend: isMax },
  coins,
  network,
  ...terms
}: {
  transfer: TransferInfo
  coins: Coins
  changeAddress: string
  /** In the smallest unit. */
  getFee: (txSize: number) => bigint
  network: Units
}): EncodedTxNexa {
  const payment = { address, amount: parseAmount({ amount, decimals: network.decimals }) }
  // This holds for a maximum send too, though composeTx then replaces the amount with what the fee
  // leaves.
  if (payment.amount < LEAST_AMOUNT) {
    throw new MinimumTransferAmountError({ info: { amount: describe(LEAST_AMOUNT, network) } })
  }
  const encodedTx = composeTx({ ...terms, coins: coins.free, payment, isMax })
  if ('shortage' in encodedTx) throw explain({ ...encodedTx, coins, network })
  // The same choice as composeTx makes. With 300 free coins of 1000 units, 256 can be used:
  // spendable is 256000 units and tooMany 44000.
  const spendable = sumCoins(listUsable(coins.free))
  const write = (units: bigint) => writeAmount({ units, decimals: network.decimals })
  return { ...encodedTx, spendable: write(spendable), tooMany: write(sumCoins(coins.free) - spendable) }
}

const describe = (units: bigint, { decimals, symbol }: Units) =>
  writeTokenAmount({ amount: writeAmount({ units, decimals }), symbol })

function explain({
  shortage,
  coins: { all, free },
  network,
}: TxShortage & { coins: Coins; network: Units }): KelvraError {
  const say = (id: ETranslations, units = 0n) => ({
    message: appLocale.intl.formatMessage({ id }, { amount: describe(units, network) }),
  })
  if (shortage === 'change') {
    return new LowerTransactionAmountError(say(ETranslations.send_change_too_small, LEAST_AMOUNT))
  }
  if (shortage === 'room') return new LowerTransactionAmountError(say(ETranslations.send_too_many_coins))
  // Fewer free coins than all means that some must wait, so the message tells how much is free
  // now.
  return new InsufficientBalance(
    free.length < all.length ? say(ETranslations.send_left_after_waiting, sumCoins(free)) : undefined,
  )
}
