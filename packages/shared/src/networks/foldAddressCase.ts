import { networkHelpers } from './networkHelpers'

/**
 * Whether letter case is part of the chain's addresses, and no checksum tells a wrong one from the right one. Recipients are
 * synced under what follows from it: never change a row.
 */
export const isAddressCaseMinded: Partial<Record<string, boolean>> = {
  ada: false,
  algo: false,
  alph: true,
  aptos: false,
  bch: false,
  bfc: false,
  btc: false,
  tbtc: false,
  cfx: false,
  ckb: false,
  cosmos: false,
  dynex: false,
  doge: false,
  dot: false,
  evm: false,
  fil: false,
  kaspa: false,
  lightning: false,
  tlightning: false,
  ltc: false,
  near: false,
  neo: false,
  neurai: false,
  nexa: false,
  nostr: false,
  scdo: false,
  sol: true,
  sui: false,
  ton: false,
  tron: false,
  xrp: false,
  zodoradaz: false,
  aggregate: false,
}

type AddressOnNetwork = { networkId: string; address: string }

/** For comparing addresses: in another letter case, some belong to nobody, and what is sent there is lost. */
export const foldAddressCase = ({ networkId, address }: AddressOnNetwork): string =>
  isAddressCaseMinded[networkHelpers.getNetworkImpl({ networkId })] === false
    ? address.toLowerCase()
    : address

/** Whether an address of the network is the same as the other text. */
export const isSameAddress = ({ other, ...one }: AddressOnNetwork & { other: string }): boolean =>
  foldAddressCase(one) === foldAddressCase({ ...one, address: other })
