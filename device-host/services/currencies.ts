import BigNumber from 'bignumber.js'
import type { CurrencyRate } from '@shared/types/currencyRate'

/** In which prices are told. `value` is what one dollar is worth. */
export const currencies: Record<string, CurrencyRate> = {
  usd: { id: 'usd', unit: '$', value: '1' },
  eur: { id: 'eur', unit: '€', value: '0.9' },
}

/** Whoever names none, or one that isn't known here, gets dollars. */
export const dollarIn = (currency: string | undefined): BigNumber =>
  new BigNumber(currencies[currency ?? '']?.value ?? 1)
