/** Answers which records of a list have a key. Each list is gone through once, so only for lists that never change. */
export function createGrouping<Stored extends object>(keyOf: (record: Stored) => string | undefined) {
  const groupings = new WeakMap<readonly Stored[], Map<string | undefined, Stored[]>>()

  const group = (records: readonly Stored[]) => {
    const groups = new Map<string | undefined, Stored[]>()
    for (const record of records) {
      const key = keyOf(record)
      const members = groups.get(key)
      if (members) members.push(record)
      else groups.set(key, [record])
    }
    groupings.set(records, groups)
    return groups
  }

  return ({ records, key }: { records: readonly Stored[]; key: string }): readonly Stored[] =>
    (groupings.get(records) ?? group(records)).get(key) ?? []
}
