/*
 * Turns the kind of shortage that stopped a payment into the error that the user sees. Sums are
 * made in the smallest unit and scaled by the network's decimals only when they are written. Each
 * kind but `balance` returns from its own branch, which leaves that one for the end.
 */
import { BigNumber } from 'bignumber.js'
import { InsufficientBalance, KelvraInternalError, LowerTransactionAmountError } from '@shared/errors'
import type { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { DUST_AMOUNT } from '../core/constants'
import type { TxShortage } from './chooseCoins'
import type { KaspaUtxo } from './encodedTx'
import { MAX_UTXO_SIZE } from './mass'

export type Coins = {
  all: KaspaUtxo[]
  /** Those that can be spent now. */
  free: KaspaUtxo[]
}

/** What keeps a payment from being made, in words for the user. */
export function explainShortage({
  shortage,
  coins: { all, free },
  network: { decimals, symbol },
}: TxShortage & { coins: Coins; network: Pick<ServerNetwork, 'decimals' | 'symbol'> }): KelvraError {
  // With 8 decimals, 30000000 units are written as 0.3. `toFixed` keeps small amounts free of
  // exponents.
  const write = (units: BigNumber.Value) =>
    writeTokenAmount({ amount: toDecimal(units).shiftedBy(-decimals).toFixed(), symbol })
  const say = (id: ETranslations, amount: string) => ({
    message: appLocale.intl.formatMessage({ id }, { amount }),
  })
  // The 0 in front gives a sum of 0 for an empty list, which `free` can be when all coins are
  // still waiting.
  const sum = (coins: KaspaUtxo[]) => BigNumber.sum(0, ...coins.map(({ satoshis }) => satoshis))
  if (shortage === 'fee' || shortage === 'highFee') {
    return new KelvraInternalError({
      key:
        shortage === 'fee'
          ? ETranslations.msg__broadcast_tx_Insufficient_fee
          : ETranslations.send_refused_fee_too_high,
    })
  }
  if (shortage === 'change') {
    return new LowerTransactionAmountError(say(ETranslations.send_change_too_small, write(DUST_AMOUNT)))
  }
  if (shortage === 'room') {
    // One transaction takes at most MAX_UTXO_SIZE coins, so the largest ones show how much can go
    // at once. `toSorted` leaves the caller's list in its order.
    const largest = free.toSorted((a, b) => Number(b.satoshis) - Number(a.satoshis)).slice(0, MAX_UTXO_SIZE)
    // Rounded down to whole coins, so the user isn't told more than these coins hold: 1299999999
    // units with 8 decimals give 12.
    const amount = sum(largest).shiftedBy(-decimals).toFixed(0, BigNumber.ROUND_DOWN)
    return new KelvraInternalError({
      key: ETranslations.feedback_kaspa_utxo_limit_exceeded_text,
      info: { amount: formatWholeAmount(amount), symbol },
    })
  }
  // If some coins can't be spent yet, the message names what the free ones hold, since the full
  // balance would seem to be enough. Otherwise the error gets no message from here.
  return new InsufficientBalance(
    free.length < all.length ? say(ETranslations.send_left_after_waiting, write(sum(free))) : undefined,
  )
}
