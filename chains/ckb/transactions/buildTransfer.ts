/*
 * Turns a transfer and the account's cells into an unsigned transaction, for the chain's own coin
 * or for a token. Both ways read the recipient's lock, have composeTx or composeMaxTx pick coins
 * and change, and end in finish, which turns shortages into errors and refuses excessive fees. For
 * tokens, the cells that hold the token are chosen first, and plain coins then pay for what the
 * new cells must hold.
 */
import {
  InsufficientBalance,
  InvalidAddress,
  KelvraInternalError,
  LowerTransactionAmountError,
  MinimumTransferAmountError,
} from '@shared/errors'
import type { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TransferInfo } from '@shared/types/transferInfo'
import { readAddress } from '../addresses/ckbAddress'
import { chooseTokenCells, writeTokenAmount } from '../cells/tokens'
import { hasCoinsOnly, sumCapacities, sumCells } from './ckbTx'
import type { CkbCell, CkbScript } from './ckbTx'
import { composeMaxTx, composeTx, getLeastCapacity } from './composeTx'
import type { CkbPart, TxShortage } from './composeTx'
import type { EncodedTxCkb } from './encodedTx'

type Units = Pick<ServerNetwork, 'decimals' | 'symbol'>

/** Nobody means to pay more: 1.5 CKB. */
const MAX_FEE = 150_000_000n

/** More for recipients with longer locks, and for those of tokens. */
export function checkLeastAmount({ payment, network }: { payment: CkbPart; network: Units }): void {
  // The least depends on the payment's lock, type and data. A capacity equal to it passes.
  const least = getLeastCapacity(payment)
  if (payment.capacity >= least) return
  throw new MinimumTransferAmountError({ info: { amount: describe(least, network) } })
}

/** A token goes in a cell of its own, and the coins that this has to hold go along. */
export function buildTransfer({
  transfer: { to, amount, tokenInfo, isMaxSend },
  cells,
  changeLock,
  getFee,
  network,
}: {
  transfer: TransferInfo
  /** Those that can be spent now. */
  cells: readonly CkbCell[]
  /**
   * Takes the change in coins and also what is left of a token.
   */
  changeLock: CkbScript
  /** In shannons. */
  getFee: (txSize: number) => bigint
  /**
   * These decimals are those of the chain's coin. Token amounts go by tokenInfo.decimals.
   */
  network: Units
}): EncodedTxCkb {
  const recipient = readAddress(to)
  if ('problem' in recipient) throw new InvalidAddress()
  const { lock } = recipient
  // Cells with a type or data stay out, so that no token is spent as mere coins.
  const coins = cells.filter(hasCoinsOnly)
  const finish = (plan: Omit<EncodedTxCkb, 'spendable'> | TxShortage, spendable: bigint): EncodedTxCkb => {
    if ('shortage' in plan) throw explain(plan, network)
    // Inputs less outputs is the fee that is really paid, whatever getFee said. 150,000,000
    // shannons pass, one more is refused.
    if (sumCells(plan.cells) - sumCapacities(plan.tx.outputs) > MAX_FEE) {
      const message = appLocale.intl.formatMessage({ id: ETranslations.send_refused_fee_too_high })
      throw new KelvraInternalError({ message })
    }
    return { ...plan, spendable: writeAmount({ units: spendable, decimals: network.decimals }) }
  }

  if (!tokenInfo || tokenInfo.isNative) {
    const payment = { lock, data: '0x', capacity: parseAmount({ amount, decimals: network.decimals }) }
    const compose = isMaxSend ? composeMaxTx : composeTx
    // For a max send the stated amount isn't held against the least, so a plan that can't be made
    // has to come back from composeMaxTx as a shortage.
    if (!isMaxSend) checkLeastAmount({ payment, network })
    return finish(compose({ coins, payment, changeLock, getFee }), sumCells(coins))
  }

  const units = parseAmount({ amount, decimals: tokenInfo.decimals })
  const token = chooseTokenCells({ cells, id: tokenInfo.address, amount: units })
  // Zero needs its own test: chooseTokenCells is content with no cells at all once the account
  // holds some of the token.
  if (!token || units === 0n) throw new InsufficientBalance()
  // Taken from the chosen cells, since the token's address gives only the arguments and not which
  // of the two programs it belongs to.
  const { type } = token
  // New token cells get just the capacity they need, so no more coins than necessary are tied up
  // in them.
  const fill = (part: Omit<CkbPart, 'capacity'>): CkbPart => ({ ...part, capacity: getLeastCapacity(part) })
  const payment = fill({ lock, type, data: writeTokenAmount(units) })
  // What isn't written to an output is lost to the owner. With cells of 70 and 50 and 100 to pay,
  // both are chosen and 20 come back in this cell. An exact match needs none.
  const rest =
    token.sum > units
      ? fill({ lock: changeLock, type, data: writeTokenAmount(token.sum - units) })
      : undefined
  const plan = composeTx({ coins, payment, token: { cells: token.cells, rest }, changeLock, getFee })
  // Only a shortage with a missing amount is told here. Others go on to finish, which has explain
  // word them.
  if ('shortage' in plan && plan.missing) {
    // There is enough of the token itself.
    const values = {
      amount: formatWholeAmount(writeAmount({ units: plan.missing, decimals: network.decimals })),
      symbol: network.symbol,
    }
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_amount_short }, values)
    throw new InsufficientBalance({ message })
  }
  // The token cells' own capacity is freed when they are spent, less what the rest has to hold
  // again. With 200 CKB in coins, a token cell of 142 and a rest of 142, that gives 200. Without a
  // rest it gives 342.
  return finish(plan, sumCells(coins) + sumCells(token.cells) - (rest?.capacity ?? 0n))
}

const describe = (units: bigint, { decimals, symbol }: Units) =>
  `${formatWholeAmount(writeAmount({ units, decimals }))} ${symbol}`

/**
 * What is neither "fee" nor "balance" is taken for change too small to stand in a cell.
 */
function explain({ shortage }: TxShortage, network: Units): KelvraError {
  if (shortage === 'fee') {
    return new KelvraInternalError({ key: ETranslations.msg__broadcast_tx_Insufficient_fee })
  }
  if (shortage === 'balance') return new InsufficientBalance()
  // LEAST_CHANGE is set further down the module, so this must not run while the module is still
  // loading.
  const amount = describe(LEAST_CHANGE, network)
  const message = appLocale.intl.formatMessage({ id: ETranslations.send_change_too_small }, { amount })
  return new LowerTransactionAmountError({ message })
}

/** Of a cell with the wallet's own kind of lock. */
const LEAST_CHANGE = getLeastCapacity({
  lock: { codeHash: '', hashType: 'type', args: `0x${'00'.repeat(20)}` },
  data: '0x',
})
