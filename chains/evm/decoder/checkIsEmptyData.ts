export function checkIsEmptyData(data?: string): boolean {
  return !data || data === '0x'
}

/** Moves native coins and calls nothing. */
export function checkIsEvmNativeTransfer({ tx }: { tx: { data?: string } }): boolean {
  return checkIsEmptyData(tx.data)
}
