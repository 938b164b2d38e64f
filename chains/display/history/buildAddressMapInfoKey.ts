/** Finds what the server knows of an address. */
export function buildAddressMapInfoKey({
  networkId,
  address,
}: {
  networkId: string
  address: string
}): string {
  return `${networkId}_${address}`
}
