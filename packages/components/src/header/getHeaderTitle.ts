import type { PageOptions } from '../navigation/PageOptions'

/** The page's name as a text: an element in the header is none. */
export function getHeaderTitle({ headerTitle, title }: PageOptions, fallback: string): string {
  return typeof headerTitle === 'string' ? headerTitle : (title ?? fallback)
}
