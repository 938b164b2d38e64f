import { WalletConnectAccountSelectorNumStartAt } from '@shared/constants/walletConnect'
import type { SelectedAccount } from '@shared/types/selectedAccount'

export type DappConnectionStorageType = 'injectedProvider' | 'walletConnect'

/** An account that a site may see. */
export type ConnectionAccountInfo = SelectedAccount & {
  accountId: string
  address: string
  networkImpl: string
}

/** By slot of the site's account selector. */
export type ConnectionMap = Record<number, ConnectionAccountInfo>

/** Lists of slots, ascending; no list is empty. */
export type ConnectionSlots = {
  networkImplMap: Record<string, number[]>
  addressMap: Record<string, number[]>
}

export function generateMaps(connectionMap: ConnectionMap): ConnectionSlots {
  const maps: ConnectionSlots = { networkImplMap: {}, addressMap: {} }
  for (const [slot, { networkImpl, address }] of Object.entries(connectionMap)) {
    ;(maps.networkImplMap[networkImpl] ??= []).push(Number(slot))
    ;(maps.addressMap[address] ??= []).push(Number(slot))
  }
  return maps
}

/** One past the largest, so that a slot that was given up isn't taken for another account soon. */
export function generateAccountSelectorNumber(
  connectionMap: ConnectionMap,
  storageType: DappConnectionStorageType,
): number {
  const first = storageType === 'walletConnect' ? WalletConnectAccountSelectorNumStartAt : 0
  return Math.max(first, ...Object.keys(connectionMap).map((slot) => Number(slot) + 1))
}
