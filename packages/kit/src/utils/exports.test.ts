/*
 * Follows tables, texts and logs from their content to the file that the user is handed. Files are
 * really written through the platform's file port, and only the share sheet is replaced, by a fake
 * that reads back what it was given.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { convertToCSV } from './convertToCSV'
import { downloadAsFile } from './downloadAsFile'
import { exportCSV } from './exportCSV'
import { collectLogDigest } from './logs/collectLogDigest'
import { exportLogs } from './logs/exportLogs'

afterEach(() => void vi.restoreAllMocks())

/** What the user gets, by file name. */
function receive() {
  const files: Record<string, string> = {}
  const share = vi.spyOn(platform.sharing, 'shareFile').mockImplementation(async ({ path }) => {
    // Read at once, since a later export under the same name overwrites the file.
    files[path.slice(path.lastIndexOf('/') + 1)] = await platform.files.readText(path)
    return 'dismissed'
  })
  return { files, share }
}

it('writes a table that other programs can read', () => {
  const rows = [
    { a: 1, b: 'x,y' },
    { a: null, b: 'say "hi"', c: 'no column' },
  ]
  // The first row sets the columns, so c is dropped. Null becomes an empty field, and quotes
  // inside a quoted field are doubled.
  expect(convertToCSV(rows)).toBe('a,b\n1,"x,y"\n,"say ""hi"""')
  expect(convertToCSV([])).toBe('')
})

it('hands files over, and says when that fails', async () => {
  const { files, share } = receive()
  // No rows make an empty text, so this returns before writing or sharing.
  await exportCSV({ data: [] })
  await exportCSV({ data: [{ a: 1 }] })
  await exportCSV({ data: 'ready,text', fileName: 'rewards.csv' })
  await downloadAsFile({ content: 'first', filename: 'rpc_urls.txt' })
  await downloadAsFile({ content: 'second', filename: 'rpc_urls.txt' })
  // The second rpc_urls.txt has replaced the first, not been appended to it.
  expect(files).toEqual({ 'export.csv': 'a\n1', 'rewards.csv': 'ready,text', 'rpc_urls.txt': 'second' })

  share.mockRejectedValue(new Error('No space'))
  await expect(exportCSV({ data: [{ a: 1 }] })).rejects.toThrow('No space')
  await expect(downloadAsFile({ content: 'a', filename: 'a.txt' })).rejects.toThrow('No space')
})

it('packs the logs, with the device and its connection among them', async () => {
  const { files } = receive()
  // Both run at the same time, so neither may disturb the other's bundle.
  const [digest] = await Promise.all([collectLogDigest('ours'), exportLogs()])
  const [name] = Object.keys(files)
  expect(name).toMatch(/^KelvraLogs-\d{8}T\d{9}Z\.zip$/)
  const { sha256, sizeBytes, bundle } = digest
  // 32 bytes, written as 64 hex digits.
  expect(sha256).toMatch(/^[0-9a-f]{64}$/)
  expect(sizeBytes).toBe((await platform.files.readBytes(bundle.filePath)).length)
  // Takes the last log file listed.
  const [log] = (await platform.files.list(`${platform.files.cacheFolder}/logs`)).toReversed()
  const lines = await platform.files.readText(log?.path ?? '')
  expect(lines).toContain('[IpTable] Connection info: type=domain')
  expect(lines).toContain('appPlatform')
})
