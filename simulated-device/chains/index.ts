/*
 * Finds the handlers for a message by the first word of its name and imports their module on
 * demand. Names whose first word isn't in the table go to the Bitcoin handlers.
 */
import type { MessageName } from '@hardware-sdk/protocol/messageTable'
import type { DeviceHandlers } from '../firmware/DeviceSide'

/** By the first word of their messages. */
const chains: Partial<Record<string, () => Promise<DeviceHandlers>>> = {
  Algorand: async () => (await import('./algorand')).algorandHandlers,
  Aptos: async () => (await import('./aptos')).aptosHandlers,
  // Batch and Cipher name no chain. Both lead to the handlers for keys, which work across coins.
  Batch: async () => (await import('./keys')).keyHandlers,
  Benfen: async () => (await import('./benfen')).benfenHandlers,
  Cardano: async () => (await import('./cardano/handlers')).cardanoHandlers,
  Cipher: async () => (await import('./keys')).keyHandlers,
  Conflux: async () => (await import('./conflux')).confluxHandlers,
  Cosmos: async () => (await import('./cosmos')).cosmosHandlers,
  Ethereum: async () => (await import('./evm/handlers')).evmHandlers,
  Filecoin: async () => (await import('./filecoin')).filecoinHandlers,
  Kaspa: async () => (await import('./kaspa')).kaspaHandlers,
  Lnurl: async () => (await import('./lnurl')).lnurlHandlers,
  Near: async () => (await import('./near')).nearHandlers,
  Nervos: async () => (await import('./nervos')).nervosHandlers,
  Nexa: async () => (await import('./nexa')).nexaHandlers,
  Nostr: async () => (await import('./nostr')).nostrHandlers,
  Polkadot: async () => (await import('./polkadot')).polkadotHandlers,
  Ripple: async () => (await import('./xrp')).xrpHandlers,
  Solana: async () => (await import('./solana/handlers')).solanaHandlers,
  Stellar: async () => (await import('./stellar')).stellarHandlers,
  Sui: async () => (await import('./sui')).suiHandlers,
  Ton: async () => (await import('./ton')).tonHandlers,
  Tron: async () => (await import('./tron/handlers')).tronHandlers,
}

/** What answers a message. Each chain is loaded when the device is first asked for it: some have big libraries. */
export async function loadChain(type: MessageName, isBitcoinOnly = false): Promise<DeviceHandlers> {
  // Takes one capital and the small letters after it: KaspaSignTx gives Kaspa, and LnurlAuth gives
  // Lnurl. A name that doesn't start so gives an empty word, which has no entry in the table.
  const [word = ''] = /^[A-Z][a-z]+/.exec(type) ?? []
  // A Bitcoin-only device gets no handlers for the words in the table, except Batch, which it
  // still needs for public keys. Words outside the table pass on to Bitcoin.
  if (isBitcoinOnly && word !== 'Batch' && chains[word]) return {}
  // Bitcoin's messages name no chain.
  return chains[word]?.() ?? (await import('./bitcoin/handlers')).bitcoinHandlers
}
