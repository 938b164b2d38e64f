import { presetNetworksMap } from '@shared/networks/presetNetworks'

const { dot, assethubPolkadot, assethubKusama, hydration } = presetNetworksMap

/** A signature is good for one chain alone. No node is asked for which: it would decide where the money goes. */
export const genesisHashes: Readonly<Record<string, string>> = {
  [dot.id]: '0x91b171bb158e2d3848fa23a9f1c25182fb8e20313b2c1eb49219da7a70ce90c3',
  [assethubPolkadot.id]: '0x68d56f15f85d3136970ec16946040bc1752654e906147f7e43e9d539d7c3de2f',
  [assethubKusama.id]: '0x48239ef607d7928874027a43a67689209727dfb3d3dc5e5b03a39bdc2eda771a',
  [hydration.id]: '0xafdc188f45c71dacbaa0b62e16a91f726c7b8699a9748cdf715459de6b7f366d',
}

/** Of the others, only a node can tell. With that of a known network, a payment would be made there. */
export function checkGenesisHash({ networkId, told }: { networkId: string; told: string }): boolean {
  const known = genesisHashes[networkId]
  return known ? told === known : !Object.values(genesisHashes).includes(told)
}
