/*
 * Describes the expected fields of old records as tables of small checks and derives the types
 * from those same tables. Lists are filtered by whole items, with a count of those left out,
 * whereas settings are filtered field by field. Changing a check therefore changes both what is
 * accepted and the matching type.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'

type Check<Value> = (value: unknown) => value is Value

const isText: Check<string> = (value) => typeof value === 'string'
/**
 * Number.isFinite doesn't convert, so numeric text such as "18" fails, as do NaN and Infinity.
 */
const isNumber: Check<number> = (value): value is number => Number.isFinite(value)
const isFlag: Check<boolean> = (value) => typeof value === 'boolean'
const oneOf =
  <Choice extends string>(...choices: Choice[]): Check<Choice> =>
  (value): value is Choice =>
    choices.some((choice) => choice === value)
/**
 * Only a missing or undefined value is let through; null still has to pass the check.
 */
const optional =
  <Value>(check: Check<Value>): Check<Value | undefined> =>
  (value): value is Value | undefined =>
    value === undefined || check(value)

/** What the previous version's records are taken to hold. One that doesn't fit is left out, never guessed at. */
const v4OpenFormats = {
  contact: { name: isText, address: isText, networkId: isText },
  accountToken: {
    address: isText,
    name: optional(isText),
    symbol: optional(isText),
    decimals: optional(isNumber),
  },
  historyTx: {
    networkId: isText,
    txid: isText,
    status: oneOf('pending', 'confirmed', 'failed', 'dropped'),
    direction: oneOf('in', 'out', 'self'),
    from: isText,
    to: isText,
    /** In token units. */
    amount: isText,
    symbol: isText,
    /** Missing for the native coin. */
    tokenAddress: optional(isText),
    /** In coins. */
    fee: optional(isText),
    nonce: optional(isNumber),
    /** In milliseconds. */
    createdAt: isNumber,
  },
  /** Each by itself: one that doesn't fit leaves the others. */
  settings: {
    theme: oneOf('system', 'light', 'dark'),
    locale: isText,
    /** Such as "usd". */
    currency: isText,
    appLockMinutes: isNumber,
    isBiologyAuthOn: isFlag,
  },
} satisfies Record<string, Record<string, Check<unknown>>>

type Formats = typeof v4OpenFormats
type Guarded<Field> = Field extends Check<infer Value> ? Value : never
/**
 * A field whose check admits undefined becomes an optional key, and the others are required. So
 * `fee` may be left out of a V4HistoryTx, but `amount` may not.
 */
type Checked<Fields> = {
  [Name in keyof Fields as undefined extends Guarded<Fields[Name]> ? never : Name]: Guarded<Fields[Name]>
} & {
  [Name in keyof Fields as undefined extends Guarded<Fields[Name]> ? Name : never]?: Guarded<Fields[Name]>
}

export type V4Contact = Checked<Formats['contact']>
export type V4HistoryTx = Checked<Formats['historyTx']>
export type V4Settings = Checked<Formats['settings']>

function fits<Name extends keyof Formats>(format: Name, value: unknown): value is Checked<Formats[Name]> {
  if (!isPlainObject(value)) return false
  // Only listed fields are looked at. Extra ones don't make a value fail, and they stay on the
  // items of a list.
  return Object.entries(v4OpenFormats[format]).every(([field, check]) => check(value[field]))
}

/** Those of a stored list that fit, and how many don't. */
export function readV4List<Name extends 'contact' | 'accountToken' | 'historyTx'>({
  format,
  list,
}: {
  format: Name
  list: unknown
}): { items: Checked<Formats[Name]>[]; skipped: number } {
  // Something that isn't a list counts as empty, with nothing skipped.
  if (!Array.isArray(list)) return { items: [], skipped: 0 }
  const items = list.filter((item: unknown) => fits(format, item))
  // Of three contacts where one has no address, two come back and skipped is 1.
  return { items, skipped: list.length - items.length }
}

export function readV4Settings(slice: Record<string, unknown> = {}): Partial<V4Settings> {
  // For { theme: 'dark', locale: 5 } the result is { theme: 'dark' }. Missing fields fail their
  // checks and stay out, and so do fields the table doesn't name.
  const fitting = Object.entries(v4OpenFormats.settings).filter(([field, check]) => check(slice[field]))
  return Object.fromEntries(fitting.map(([field]) => [field, slice[field]]))
}
