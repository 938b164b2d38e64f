/*
 * Writes amounts with their symbol and builds the question about a transaction, which carries a
 * warning only when the caller says that its rows don't tell everything.
 */
import { writeAmount } from '@shared/numbers/writeAmount'
import type { Question } from '../firmware/DeviceSide'

/**
 * Takes the smallest units: with 6 decimals, 1500000 units are 1.5 of the coin.
 */
export const showCoins = (
  units: string | bigint,
  { symbol, decimals }: { symbol: string; decimals: number },
): string => `${writeAmount({ units, decimals })} ${symbol}`

/** Asks whether to sign a transaction. */
export const showTransaction = (
  title: string,
  rows: Question['rows'],
  { isReadable = true }: { isReadable?: boolean } = {},
): Question => ({
  kind: 'transaction',
  title,
  rows,
  warning: isReadable ? undefined : 'This device can’t read all that the transaction is to do.',
})
