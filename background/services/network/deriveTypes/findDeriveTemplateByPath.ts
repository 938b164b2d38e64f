/*
 * Finds the template that a derivation path fits best, comparing the two segment by segment from
 * the left.
 */
import type { DeriveInfoItem } from './buildDeriveInfoItems'

/**
 * Path m/44'/60'/0'/0/3 against m/44'/60'/0'/0/x gives 5, as the first difference is at index 5.
 * No difference means that the whole path matched.
 */
function countSharedSegments({ path, template }: { path: string; template: string }): number {
  const segments = path.split('/')
  const other = template.split('/')
  const firstDifference = segments.findIndex((segment, level) => segment !== other[level])
  return firstDifference < 0 ? segments.length : firstDifference
}

/** The template that shares the longest beginning with the path; of equal ones the last. */
export function findDeriveTemplateByPath({
  items,
  path,
}: {
  items: DeriveInfoItem[]
  path: string
}): string | undefined {
  let best: { template: string; shared: number } | undefined
  for (const template of new Set(items.map(({ item }) => item.template))) {
    const shared = countSharedSegments({ path, template })
    // Even a template that shares nothing is taken at first, so the result is undefined only for
    // an empty list.
    if (shared >= (best?.shared ?? 0)) best = { template, shared }
  }
  return best?.template
}
