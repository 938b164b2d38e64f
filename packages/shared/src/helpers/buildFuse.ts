import Fuse from 'fuse.js'

type SearchOptions = { keys: string[] }

/** Finds approximate matches of a text, best first, and tells where they lie. */
export const buildFuse = <T>(items: readonly T[], { keys }: SearchOptions) =>
  new Fuse(items, { keys, includeMatches: true })

/** Takes logical queries with the library's operators, such as "^" for a field's start. */
export const buildBaseFuse = <T>(items: readonly T[], { keys }: SearchOptions) =>
  new Fuse(items, { keys, includeMatches: true, useExtendedSearch: true })
