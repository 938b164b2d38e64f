/** Made when something is first sorted: it takes a browser a while, and the first screen sorts nothing. */
let collator: Intl.Collator | undefined

/** For sorting as people do: letter case doesn't count, and "hd-2" stands before "hd-10". */
export function compareNaturally(a: string | number, b: string | number): number {
  // Texts compare digit groups, which would put 1.25 behind 1.5.
  if (typeof a === 'number' && typeof b === 'number') return a - b
  collator ??= new Intl.Collator('en', { numeric: true, sensitivity: 'accent' })
  return collator.compare(String(a), String(b))
}
