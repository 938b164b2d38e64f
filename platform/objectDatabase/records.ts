/*
 * Copies, checks, freezes and compares records. `checkRecord` builds on `copyRecord`, so what it
 * returns shares no list or dictionary with its source. The functions go one level below the
 * record and no deeper, which is enough because the schema's lists and dictionaries hold only
 * plain values.
 */
import type { FieldSchema, StoreSchema } from '../ports/objectDatabase'
import { ObjectDatabaseError } from './ObjectDatabaseError'

type Fields = Record<string, unknown>

function isFields(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null
}

/** Maps, dates and other class objects have fields that a dictionary would lose. */
function isDictionary(value: unknown): value is Fields {
  if (!isFields(value)) return false
  const prototype: unknown = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

function copyValue(value: unknown): unknown {
  // `Array.from` turns holes into `undefined`. `every` skips holes, so `fits` would otherwise
  // accept a text list that has them.
  if (Array.isArray(value)) return Array.from(value)
  // Other objects, such as a `Map`, are passed on as they are, and `fits` then refuses them.
  return isDictionary(value) ? { ...value } : value
}

/**
 * Makes a new list or dictionary on each call, so that no two records share one.
 */
function defaultOf(field: FieldSchema): unknown {
  switch (field.type) {
    case 'textList':
    case 'optionalTextList':
      return []
    case 'textDictionary':
    case 'integerDictionary':
      return {}
    default:
      return field.default
  }
}

const isText = (value: unknown) => typeof value === 'string'

function fits(type: FieldSchema['type'], value: unknown): boolean {
  switch (type) {
    case 'text':
      return isText(value)
    case 'integer':
      return Number.isSafeInteger(value)
    case 'float':
      return Number.isFinite(value)
    case 'boolean':
      return typeof value === 'boolean'
    case 'textList':
      return Array.isArray(value) && value.every(isText)
    case 'optionalTextList':
      return Array.isArray(value) && value.every((item) => item == null || isText(item))
    case 'textDictionary':
      return isDictionary(value) && Object.values(value).every(isText)
    case 'integerDictionary':
      return isDictionary(value) && Object.values(value).every(Number.isSafeInteger)
  }
}

/** An own copy with the schema's fields and defaults. Fields without a value are left out. */
export function copyRecord<Stored>({
  schema,
  source,
}: {
  schema: StoreSchema<Stored>
  source: unknown
}): Stored {
  const copy = Object.create(schema.prototype ?? Object.prototype)
  if (!isFields(source)) return copy
  for (const name in schema.fields) {
    // `null` counts as no value, so `order: null` is left out of the copy, while `0`, `false` and
    // an empty text are kept.
    const value = source[name] ?? defaultOf(schema.fields[name])
    if (value !== undefined) copy[name] = copyValue(value)
  }
  return copy
}

/** Like `copyRecord`, but refuses what the schema doesn't allow. */
export function checkRecord<Stored>({
  store,
  schema,
  source,
}: {
  store: string
  schema: StoreSchema<Stored>
  source: unknown
}): Stored {
  const copy = copyRecord({ schema, source })
  if (!isFields(source) || !isFields(copy)) {
    throw new ObjectDatabaseError('invalidRecord', `${store}: a record must be an object`)
  }
  // Values stay out of the messages: they may be secrets.
  for (const name of Object.keys(source)) {
    // Looks at the source, since the copy has already lost undeclared fields. `hasOwn` keeps
    // inherited names such as `toString` from passing as declared.
    if (source[name] !== undefined && !Object.hasOwn(schema.fields, name)) {
      throw new ObjectDatabaseError('invalidRecord', `${store}: there is no field "${name}"`)
    }
  }
  for (const [name, field] of Object.entries(schema.fields)) {
    const value = copy[name]
    if (value === undefined) {
      if ('optional' in field && field.optional) continue
      throw new ObjectDatabaseError('invalidRecord', `${store}: the field "${name}" is missing`)
    }
    if (!fits(field.type, value)) {
      throw new ObjectDatabaseError(
        'invalidRecord',
        `${store}: the field "${name}" must be of type ${field.type}`,
      )
    }
  }
  return copy
}

export function freezeRecord<Stored>(record: Stored): Stored {
  if (isFields(record)) {
    // `Object.freeze` is shallow, so the lists and dictionaries are frozen one by one before the
    // record.
    for (const name in record) if (isFields(record[name])) Object.freeze(record[name])
  }
  return Object.freeze(record)
}

/**
 * Compares lists and dictionaries entry by entry. The order of keys in a dictionary doesn't
 * matter, but `['a', 'b']` and `['b', 'a']` differ.
 */
function isSameValue(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (!isFields(a) || !isFields(b) || Array.isArray(a) !== Array.isArray(b)) return false
  const names = Object.keys(a)
  return (
    names.length === Object.keys(b).length &&
    names.every((name) => Object.hasOwn(b, name) && a[name] === b[name])
  )
}

export function isSameRecord(a: unknown, b: unknown): boolean {
  if (!isFields(a) || !isFields(b)) return false
  const names = Object.keys(a)
  // A key that holds `undefined` still counts: `{ id, hash: undefined }` has two keys and differs
  // from `{ id }`.
  return names.length === Object.keys(b).length && names.every((name) => isSameValue(a[name], b[name]))
}
