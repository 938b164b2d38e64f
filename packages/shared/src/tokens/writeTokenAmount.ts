/*
 * Writes the sign straight before the amount and the cleaned symbol after one space; an empty
 * amount drops out with its sign.
 */
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { cleanTokenSymbol } from './cleanTokenText'

type TokenAmountText = { amount: string; symbol?: string; sign?: '+' | '-' }

/** Every digit, with the token's symbol. */
export const writeTokenAmount = ({ amount, symbol = '', sign }: TokenAmountText): string =>
  [amount && `${sign ?? ''}${formatWholeAmount(amount)}`, cleanTokenSymbol(symbol)].filter(Boolean).join(' ')
