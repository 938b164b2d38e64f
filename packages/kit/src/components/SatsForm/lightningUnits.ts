import { ELightningUnit } from '@shared/enums/lightningUnit'
import { toDecimal } from '@shared/numbers/toDecimal'

const btcDecimals = 8

/** What can't be read stays as it was typed. */
function shift(amount: string, places: number): string {
  const number = toDecimal(amount || '0')
  return number.isNaN() ? amount : number.shiftedBy(places).toFixed()
}

/** Where satoshis are typed, and on all other networks, the amount stays as it is. */
export const toSats = (amount: string, unit?: ELightningUnit): string =>
  unit === ELightningUnit.BTC ? shift(amount, btcDecimals) : amount

export const fromSats = (amount: string, unit?: ELightningUnit): string =>
  unit === ELightningUnit.BTC ? shift(amount, -btcDecimals) : amount

export const decimalsOf = ({ decimals, unit }: { decimals?: number; unit?: ELightningUnit }) =>
  unit === ELightningUnit.BTC ? btcDecimals : decimals
