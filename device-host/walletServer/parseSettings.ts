/*
 * Turns settings of unknown shape into typed networks and exchange rates, or throws at the first
 * entry that doesn't fit. `parseSettings` reads the two lists, and `parseNetwork` checks each
 * network and fills in defaults.
 */
import type { CurrencyRate } from '@shared/types/currencyRate'
import { readFields, readText } from '../readFields'

export type NetworkSettings = {
  /** "evm--" and the decimal chain id. */
  id: string
  name: string
  /** The node that is asked; the local test chain's by default. */
  nodeUrl?: string
  symbol: string
  isTestnet: boolean
  explorerURL: string
  /** What each new address gets once. Only the local test chain can give coins away. */
  coinsForNewAddresses?: string
}

export type WalletServerSettings = { networks: NetworkSettings[]; exchangeRates: CurrencyRate[] }

/**
 * An empty list is refused like a missing one, so callers can count on at least one entry.
 */
const readList = (fields: Record<string, unknown>, name: string): Record<string, unknown>[] => {
  const list = fields[name]
  if (!Array.isArray(list) || list.length === 0) throw new TypeError(`The settings must list ${name}`)
  return list.map(readFields)
}

/**
 * Only a missing field is optional: null or a wrong type still goes through `readText`.
 */
const readOptional = (fields: Record<string, unknown>, name: string): string | undefined =>
  fields[name] === undefined ? undefined : readText(fields, name)

const parseNetwork = (fields: Record<string, unknown>): NetworkSettings => {
  const id = readText(fields, 'id')
  // The digits later become the chain id by cutting off the prefix, so "evm--10" passes while
  // "evm--0" and "evm--01" don't.
  if (!/^evm--[1-9]\d*$/.test(id)) throw new TypeError(`${id} is no network id like "evm--1"`)
  return {
    id,
    name: readText(fields, 'name'),
    nodeUrl: readOptional(fields, 'nodeUrl'),
    symbol: readOptional(fields, 'symbol') ?? 'ETH',
    isTestnet: fields.isTestnet === true,
    explorerURL: readOptional(fields, 'explorerURL') ?? '',
    coinsForNewAddresses: readOptional(fields, 'coinsForNewAddresses'),
  }
}

export const parseSettings = (settings: unknown): WalletServerSettings => {
  const fields = readFields(settings)
  return {
    networks: readList(fields, 'networks').map(parseNetwork),
    exchangeRates: readList(fields, 'exchangeRates').map((rate) => ({
      id: readText(rate, 'id'),
      unit: readText(rate, 'unit'),
      value: readText(rate, 'value'),
    })),
  }
}
