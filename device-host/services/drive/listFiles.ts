/*
 * Lists an account's files and shapes how a file is described in answers. The list is filtered by
 * the query, sorted and cut into pages, and the entries go through describeFile, which serves
 * single files, too. A query, page size or page token that doesn't fit is refused.
 */
import type { DriveAccount, StoredFile } from './createDriveStore'
import { refuseParameter } from './DriveError'

const mostFiles = 1000
const usualFields = 'kind,id,name,mimeType'

/** As the drive does, it tells only what was asked for. */
export const describeFile = (file: StoredFile, fields: string | null) => {
  const described = { kind: 'drive#file', trashed: false, ...file }
  if (fields === '*') return described
  const names = (fields ?? usualFields).split(',').map((name) => name.trim())
  // Names that no field has are left out without an error.
  return Object.fromEntries(Object.entries(described).filter(([name]) => names.includes(name)))
}

/** Understands a name and that the file isn't in the bin. No file ever is. */
const readQuery = (query: string): ((file: StoredFile) => boolean) => {
  // From name = 'it\'s' and trashed = false, the first group takes it\'s and the rest is checked
  // below. Removing the backslashes then gives it's. Whatever else the rest holds is refused,
  // since ignoring it would return too many files.
  const [, quoted, rest] = /^(?:name *= *'((?:[^'\\]|\\.)*)')?(.*)$/s.exec(query) ?? []
  if (!/^( *(and)? *trashed *= *false)?$/.test(rest ?? '')) refuseParameter('q')
  const name = quoted?.replaceAll(/\\(.)/g, '$1')
  return (file) => name === undefined || file.name === name
}

/** The newest first, page by page. */
export const listFiles = (account: DriveAccount, parameters: URLSearchParams) => {
  const pageSize = Number(parameters.get('pageSize') ?? 100)
  if (!Number.isInteger(pageSize) || pageSize < 1 || pageSize > mostFiles) refuseParameter('pageSize')
  const start = Number(parameters.get('pageToken') ?? 0)
  if (!Number.isInteger(start) || start < 0) refuseParameter('pageToken')
  const found = account
    .list()
    .filter(readQuery(parameters.get('q') ?? ''))
    .toSorted((a, b) => b.modifiedTime.localeCompare(a.modifiedTime))
  const fields = parameters.get('fields')
  // From nextPageToken,files(id,name) this takes id,name. Without such a part it stays null, and
  // the usual fields apply.
  const [, fileFields = null] = /files\(([^)]*)\)/.exec(fields ?? '') ?? []
  // The page token is the index of the next page's first file: 250 files by 100 give the tokens
  // 100 and 200, then none.
  const end = start + pageSize
  const hasToken = !fields || fields === '*' || fields.includes('nextPageToken')
  return {
    files: found.slice(start, end).map((file) => describeFile(file, fields === '*' ? '*' : fileFields)),
    ...(hasToken && end < found.length && { nextPageToken: String(end) }),
  }
}
