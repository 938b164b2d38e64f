import type { DBAccount } from '@shared/types/dbAccount'

type Account = Pick<DBAccount, 'impl' | 'networks' | 'connectedAddresses' | 'selectedAddress'>

export const isSameAddress = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase()

export const splitAddresses = (addresses = ''): string[] => addresses.split(',').filter(Boolean)

/**
 * An account has one address of the list that the other wallet shares, and keeps its place there. The list may change:
 * the account stays at its address, also when it is gone, so that nothing is ever paid from another one.
 */
export function keepChosenAddress({
  account: { impl = '', networks = [], connectedAddresses = {}, selectedAddress = {} },
  addresses,
}: {
  account: Account
  /** By network id or implementation, joined by commas. */
  addresses: Record<string, string>
}): { addressMap: Record<string, string>; selectedMap: Record<string, number>; isGone: boolean } {
  const ownKeys = [networks.length > 0 ? networks : impl, Object.keys(selectedAddress)].flat()
  const addressMap = { ...addresses }
  const selectedMap: Record<string, number> = {}
  let isGone = false
  for (const key of new Set(ownKeys)) {
    const chosen = splitAddresses(connectedAddresses[key])[selectedAddress[key] ?? 0]
    if (!chosen) continue
    const list = splitAddresses(addresses[key])
    const place = list.findIndex((address) => isSameAddress(address, chosen))
    selectedMap[key] = place < 0 ? list.length : place
    if (place >= 0) continue
    isGone = true
    addressMap[key] = [...list, chosen].join(',')
  }
  return { addressMap, selectedMap, isGone }
}

/** Both "0x…" and "eip155:1:0x…" are in use, and the case of letters doesn't count. */
export function findAddress(addresses: string[], named: unknown): number {
  const address = typeof named === 'string' ? named.split(':').at(-1) : undefined
  return address ? addresses.findIndex((known) => isSameAddress(known, address)) : -1
}

/** "0x89", "137", 137 and "eip155:137" are all in use. */
export function readChainId(named: unknown): string | undefined {
  const text = String(named).split(':').at(-1) ?? ''
  return /^(0x[\da-f]+|\d+)$/i.test(text) ? BigInt(text).toString() : undefined
}
