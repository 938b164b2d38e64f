import { BigNumber } from 'bignumber.js'

/** Providers' names come in lower case. */
export const capitalizeString = <Text extends string | undefined>(text: Text): Text | string =>
  text ? text.charAt(0).toUpperCase() + text.slice(1) : text

/** As it is written: zeros at the end count. */
export function countDecimalPlaces(value: number | string): number {
  if (Number.isNaN(Number(value))) return 0
  const written = typeof value === 'string' ? value : new BigNumber(value).toFixed()
  return written.split('.')[1]?.length ?? 0
}

export const buildLocalTxStatusSyncId = ({
  providerName = '',
  tokenSymbol = '',
}: {
  providerName?: string
  tokenSymbol?: string
}): string => `${providerName}-${tokenSymbol}`.toLowerCase()
