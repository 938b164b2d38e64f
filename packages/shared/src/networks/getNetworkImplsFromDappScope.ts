/*
 * Translates the scope name of an injected provider into implementation names by one lookup in a
 * fixed table. Several scopes can lead to the same implementation, as solana and sollet do, and
 * one scope can lead to two, as btc does.
 */
import type { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import {
  IMPL_ADA,
  IMPL_ALGO,
  IMPL_ALPH,
  IMPL_APTOS,
  IMPL_BFC,
  IMPL_BTC,
  IMPL_CFX,
  IMPL_COSMOS,
  IMPL_DOT,
  IMPL_EVM,
  IMPL_LIGHTNING,
  IMPL_LIGHTNING_TESTNET,
  IMPL_NEAR,
  IMPL_NEO,
  IMPL_NOSTR,
  IMPL_SCDO,
  IMPL_SOL,
  IMPL_SUI,
  IMPL_TBTC,
  IMPL_TON,
  IMPL_TRON,
} from './chainImpls'

/** Those with a "$" are the wallet's own. */
type ChainScope = Exclude<`${IInjectedProviderNames}`, `$${string}`>

/**
 * The Record type demands an entry for each name in ChainScope, so a new provider name without one
 * fails to compile.
 */
const implsByScope: Record<ChainScope, string[]> = {
  btc: [IMPL_BTC, IMPL_TBTC],
  ethereum: [IMPL_EVM],
  conflux: [IMPL_CFX],
  tron: [IMPL_TRON],
  solana: [IMPL_SOL],
  sollet: [IMPL_SOL],
  near: [IMPL_NEAR],
  aptos: [IMPL_APTOS],
  martian: [IMPL_APTOS],
  algo: [IMPL_ALGO],
  sui: [IMPL_SUI],
  cardano: [IMPL_ADA],
  alephium: [IMPL_ALPH],
  cosmos: [IMPL_COSMOS],
  polkadot: [IMPL_DOT],
  scdo: [IMPL_SCDO],
  ton: [IMPL_TON],
  webln: [IMPL_LIGHTNING, IMPL_LIGHTNING_TESTNET],
  nostr: [IMPL_NOSTR],
  bfc: [IMPL_BFC],
  neo: [IMPL_NEO],
}
/**
 * Unlike a plain object, a Map finds nothing for inherited names such as "toString".
 */
const implsOf = new Map<string, string[]>(Object.entries(implsByScope))

/** The chain families whose accounts an injected provider shows; none for those that aren't a chain's. */
export const getNetworkImplsFromDappScope = (scope: string): string[] | undefined => implsOf.get(scope)
