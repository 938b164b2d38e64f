import { foldEvmCase } from '@shared/networks/foldEvmCase'

/** Finds what the server knows of an address. */
export function buildAddressMapInfoKey({
  networkId,
  address,
}: {
  networkId: string
  address: string
}): string {
  return foldEvmCase({ networkId, text: `${networkId}_${address}` })
}
