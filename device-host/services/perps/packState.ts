/*
 * Turns state into JSON and back, tagging decimals and maps so that both return as what they were.
 */
import { BigNumber } from 'bignumber.js'
import { isRecord } from '../../readFields'

/**
 * Runs before JSON.stringify, which would call a BigNumber's toJSON and leave a plain string.
 */
const mark = (value: unknown): unknown => {
  if (BigNumber.isBigNumber(value)) return { $decimal: value.toFixed() }
  if (value instanceof Map) return { $map: [...value].map(mark) }
  if (Array.isArray(value)) return value.map(mark)
  if (!isRecord(value)) return value
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, mark(field)]))
}

/**
 * JSON.parse revives inner values first, so a map's entries are ready here.
 */
const revive = (_key: string, value: unknown): unknown => {
  if (!isRecord(value)) return value
  if (typeof value.$decimal === 'string') return new BigNumber(value.$decimal)
  return Array.isArray(value.$map) ? new Map(value.$map) : value
}

/** As a text, with its decimals and maps. */
export const packState = (state: unknown): string => JSON.stringify(mark(state))

export const unpackState = <State>(text: string): State => JSON.parse(text, revive)
