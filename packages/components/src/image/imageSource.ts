/** An address, or a record that holds one. Pictures packaged with the app are addresses too. */
export type ImageSource = string | { uri?: string | null } | null | undefined

type ResolvedSource = { uri?: string | null } | undefined

export const resolveSource = (source: ImageSource): ResolvedSource =>
  typeof source === 'string' ? { uri: source } : (source ?? undefined)

export const isEmptyResolvedSource = (source: ResolvedSource): boolean => !source?.uri

/** What tells one picture from another. */
export const useSourceKey = (source: ImageSource): string | undefined =>
  resolveSource(source)?.uri ?? undefined
