const copyValue = <Value>(value: Value): Value =>
  typeof value === 'object' && value !== null ? Object.assign(Array.isArray(value) ? [] : {}, value) : value

/** Records are flat but for lists and dictionaries: this is much faster than a structured clone. */
export function copyRecord<Stored extends object>(stored: Stored): Stored {
  const copy = { ...stored }
  for (const field in copy) copy[field] = copyValue(copy[field])
  return copy
}
