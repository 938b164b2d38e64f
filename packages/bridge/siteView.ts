/** What a site's page and the web view around it tell each other, beside the wallet's own messages. */
const siteViewChannel = 'kelvra-view'

export type PageReport =
  /** Within the page, as its own script sees it. */
  | { kind: 'moved'; url: string; place: number; isNew: boolean; isByUser: boolean }
  | { kind: 'described'; title: string; icon: string }
  | { kind: 'steps'; by: number }
  /** To a site that can't be shown in a frame. */
  | { kind: 'links'; url: string }
  /** One of the large ones that most sites do without. */
  | { kind: 'needsLibrary'; library: string }

export type PageOrder =
  /** To a place where it was before. */
  { kind: 'go'; place: number } | { kind: 'leaveField' } | { kind: 'holdSockets'; isHeld: boolean }

type Envelope<Content> = { channel: typeof siteViewChannel; content: Content }

export const wrapForView = <Content extends PageReport | PageOrder>(content: Content): Envelope<Content> => ({
  channel: siteViewChannel,
  content,
})

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

const readContent = (data: unknown) =>
  isRecord(data) && data.channel === siteViewChannel && isRecord(data.content) ? data.content : undefined

/** For pages: the wallet alone speaks to them here. */
export const readOrder = (data: unknown): PageOrder | undefined => readContent(data) as PageOrder | undefined

/** More of it would be no name, and the wallet keeps it. */
const longestTitle = 300
const longestUrl = 8000

const readUrl = (value: unknown): string | undefined =>
  typeof value === 'string' && value.length <= longestUrl && URL.canParse(value) ? value : undefined

/** For the wallet: a page may say anything, and move only within its own site. */
export const readReport = ({ data, origin }: { data: unknown; origin: string }): PageReport | undefined => {
  const { kind, url: address, place, isNew, isByUser, title, icon, by, library } = readContent(data) ?? {}
  const url = readUrl(address)
  // A `blob:` address has the site's origin, and any other site's name at its end.
  const isOwn = url && /^https?:/i.test(url) && new URL(url).origin === origin
  if (kind === 'moved' && isOwn && Number.isSafeInteger(place)) {
    return { kind, url, place: Number(place), isNew: isNew === true, isByUser: isByUser === true }
  }
  if (kind === 'described' && typeof title === 'string') {
    return { kind, title: title.slice(0, longestTitle), icon: readUrl(icon) ?? '' }
  }
  if (kind === 'needsLibrary' && typeof library === 'string') return { kind, library }
  if (kind === 'steps' && Number.isSafeInteger(by)) return { kind, by: Number(by) }
  if (kind === 'links' && url && new URL(url).protocol === 'http:') return { kind, url }
  return undefined
}
