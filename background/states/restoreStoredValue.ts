import { isPlainObject } from '@shared/helpers/isPlainObject'

type OnBroken = (path: string) => void

const kindOf = (value: unknown) => {
  if (value === null || value === undefined) return 'nothing'
  return Array.isArray(value) ? 'list' : typeof value
}

const isOfKind = <Value>(value: unknown, initialValue: Value): value is Value =>
  kindOf(initialValue) === 'nothing' || kindOf(value) === kindOf(initialValue)

function layOver<Value>({
  stored,
  initialValue,
  path,
  onBroken,
}: {
  stored: unknown
  initialValue: Value
  path: string
  onBroken: OnBroken
}): Value {
  if (!isOfKind(stored, initialValue)) {
    onBroken(path)
    return initialValue
  }
  if (!isPlainObject(stored) || !isPlainObject(initialValue)) return stored
  const fields = Object.entries(stored).map(([field, value]) => [
    field,
    layOver({ stored: value, initialValue: initialValue[field], path: `${path}.${field}`, onBroken }),
  ])
  return { ...initialValue, ...Object.fromEntries(fields) }
}

/**
 * Lays what was stored over the initial value. What is missing, since a later version brought it, or is of the
 * wrong kind keeps its default. Where the default is nothing, any kind is right.
 */
export function restoreStoredValue<Value>({
  text,
  initialValue,
  onBroken,
}: {
  text: string | null
  initialValue: Value
  onBroken: OnBroken
}): Value {
  if (text === null) return initialValue
  try {
    return layOver({ stored: JSON.parse(text), initialValue, path: '', onBroken })
  } catch {
    onBroken('')
    return initialValue
  }
}
