import { ELightningUnit } from '@shared/enums/lightningUnit'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'

const btcDecimals = 8

/** Where satoshis are typed, and on all other networks, the amount stays as it is. */
export const toSats = (amount: string, unit?: ELightningUnit): string =>
  unit === ELightningUnit.BTC ? toDecimalOr(0, amount).shiftedBy(btcDecimals).toFixed() : amount

export const fromSats = (amount: string, unit?: ELightningUnit): string =>
  unit === ELightningUnit.BTC ? toDecimalOr(0, amount).shiftedBy(-btcDecimals).toFixed() : amount

export const decimalsOf = ({ decimals, unit }: { decimals?: number; unit?: ELightningUnit }) =>
  unit === ELightningUnit.BTC ? btcDecimals : decimals
