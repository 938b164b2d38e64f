/** A field without a value leaves the record's own as it is. */
export function setGivenFields<Stored extends object>(record: Stored, fields: Partial<Stored>): Stored {
  for (const field in fields) {
    const value = fields[field]
    if (value !== undefined) record[field] = value
  }
  return record
}
