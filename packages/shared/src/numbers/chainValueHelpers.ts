/*
 * Converts between the amounts people read and the whole units a chain counts in. It only picks
 * the number of decimals, from a network, a token or Bitcoin, and leaves the work to parseAmount
 * and writeAmount.
 */
import { parseAmount } from './parseAmount'
import { writeAmount } from './writeAmount'

type WithDecimals = { decimals: number }

/**
 * One bitcoin is 10^8 satoshis, so "0.00012345" becomes "12345".
 */
const btcDecimals = 8

/** Amounts are in token units, chain values in the chain's smallest unit. Both are decimal texts. */
export const chainValueHelpers = {
  // Throws instead of rounding when the amount has more decimals than the network: "0.015" is
  // refused where there are 2.
  convertAmountToChainValue: ({ value, network }: { value: string; network: WithDecimals }): string =>
    parseAmount({ amount: value, decimals: network.decimals }).toString(),

  convertTokenAmountToChainValue: ({ value, token }: { value: string; token: WithDecimals }): string =>
    parseAmount({ amount: value, decimals: token.decimals }).toString(),

  convertTokenChainValueToAmount: ({
    value,
    token,
  }: {
    value: string | bigint
    token: WithDecimals
  }): string => writeAmount({ units: value, decimals: token.decimals }),

  convertBtcToSats: (btc: string): string => parseAmount({ amount: btc, decimals: btcDecimals }).toString(),

  convertSatsToBtc: (sats: string | bigint): string => writeAmount({ units: sats, decimals: btcDecimals }),
}
