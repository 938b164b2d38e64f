/*
 * Maps the coin type of an old account to the one network that it is moved to, mostly by way of
 * the shared map of network ids. A coin type without an entry gives undefined, which the value
 * type makes callers deal with.
 */
import * as coinTypes from '@shared/networks/coinTypes'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'

/**
 * Read once when the module loads. The two ids written out below don't come from it; they name
 * networks for which a lookup succeeds although the chain is gone.
 */
const ids = getNetworkIdsMap()

/** Where accounts of the previous version belong, by coin type. Two of the chains aren't served any more. */
export const v4CoinTypeToNetworkId: Readonly<Record<string, string | undefined>> = {
  [coinTypes.COINTYPE_ETH]: ids.eth,
  [coinTypes.COINTYPE_SOL]: ids.sol,
  [coinTypes.COINTYPE_ALGO]: ids.algo,
  [coinTypes.COINTYPE_NEAR]: ids.near,
  [coinTypes.COINTYPE_STC]: 'stc--1',
  [coinTypes.COINTYPE_CFX]: ids.cfx,
  [coinTypes.COINTYPE_BTC]: ids.btc,
  [coinTypes.COINTYPE_TBTC]: ids.tbtc,
  [coinTypes.COINTYPE_TRON]: ids.trx,
  [coinTypes.COINTYPE_APTOS]: ids.apt,
  [coinTypes.COINTYPE_DOGE]: ids.doge,
  [coinTypes.COINTYPE_LTC]: ids.ltc,
  [coinTypes.COINTYPE_NEURAI]: ids.xna,
  [coinTypes.COINTYPE_BCH]: ids.bch,
  [coinTypes.COINTYPE_XRP]: ids.xrp,
  [coinTypes.COINTYPE_COSMOS]: ids.cosmoshub,
  [coinTypes.COINTYPE_ADA]: ids.ada,
  [coinTypes.COINTYPE_SUI]: ids.sui,
  [coinTypes.COINTYPE_FIL]: ids.fil,
  [coinTypes.COINTYPE_DOT]: ids.dot,
  [coinTypes.COINTYPE_XMR]: 'xmr--0',
  [coinTypes.COINTYPE_KASPA]: ids.kaspa,
  [coinTypes.COINTYPE_NEXA]: ids.nexa,
  [coinTypes.COINTYPE_LIGHTNING]: ids.lightning,
  [coinTypes.COINTYPE_LIGHTNING_TESTNET]: ids.tlightning,
  [coinTypes.COINTYPE_NOSTR]: ids.nostr,
  [coinTypes.COINTYPE_DNX]: ids.dnx,
  [coinTypes.COINTYPE_CKB]: ids.ckb,
}
