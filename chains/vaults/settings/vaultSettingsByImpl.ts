/*
 * Gathers the settings records of the chains into one lookup map. Each record passes through
 * deepFreeze once, when this module loads, and is stored under its own impl, not under the name it
 * is imported by. A chain's settings can be found only if its record stands in the list below.
 */
import { deepFreeze } from './deepFreeze'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { ada } from './ada'
import { aggregate } from './aggregate'
import { algo } from './algo'
import { alph } from './alph'
import { aptos } from './aptos'
import { bch } from './bch'
import { bfc } from './bfc'
import { btc } from './btc'
import { cfx } from './cfx'
import { ckb } from './ckb'
import { cosmos } from './cosmos'
import { doge } from './doge'
import { dot } from './dot'
import { dynex } from './dynex'
import { evm } from './evm'
import { fil } from './fil'
import { kaspa } from './kaspa'
import { lightning } from './lightning'
import { ltc } from './ltc'
import { near } from './near'
import { neo } from './neo'
import { neurai } from './neurai'
import { nexa } from './nexa'
import { nostr } from './nostr'
import { scdo } from './scdo'
import { sol } from './sol'
import { sui } from './sui'
import { tbtc } from './tbtc'
import { tlightning } from './tlightning'
import { ton } from './ton'
import { tron } from './tron'
import { xrp } from './xrp'
import { zodoradaz } from './zodoradaz'

/**
 * The order matters only if two records carry the same impl: a Map keeps the later one, and the
 * earlier would vanish without an error.
 */
const records: VaultSettings[] = [
  ada,
  aggregate,
  algo,
  alph,
  aptos,
  bch,
  bfc,
  btc,
  cfx,
  ckb,
  cosmos,
  doge,
  dot,
  dynex,
  evm,
  fil,
  kaspa,
  lightning,
  ltc,
  near,
  neo,
  neurai,
  nexa,
  nostr,
  scdo,
  sol,
  sui,
  tbtc,
  tlightning,
  ton,
  tron,
  xrp,
  zodoradaz,
]

/** What the wallet offers on every chain. */
export const vaultSettingsByImpl: ReadonlyMap<string, VaultSettings> = new Map(
  records.map((record) => [record.impl, deepFreeze(record)]),
)
