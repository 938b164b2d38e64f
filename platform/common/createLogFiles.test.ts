/*
 * Tests the rolling log files on files in memory, with small limits and a clock set by hand.
 * Opening a second log on the same files plays the part of a restart.
 */
import { expect, it } from 'vitest'
import { createMemoryAppState } from '../memory/appState'
import { createMemoryFileTable } from '../memory/fileTable'
import { createFiles } from './createFiles'
import { createLogFiles } from './createLogFiles'

function setup() {
  const files = createFiles({ table: createMemoryFileTable() })
  const clock = { time: Date.parse('2026-01-31T12:00:00Z') }
  const open = () =>
    createLogFiles({ files, appState: createMemoryAppState(), now: () => clock.time }).open({
      folder: '/cache/logs',
      level: 'info',
      maxFileSize: 20,
      maxFiles: 3,
    })
  return { files, clock, open }
}

const contents = async (log: ReturnType<ReturnType<typeof setup>['open']>) =>
  Promise.all((await log.list()).map(async (file) => [file.name, await log.read(file.path)]))

it('rolls by size and day across restarts, never splits a line, and keeps the newest files', async () => {
  const { clock, open } = setup()
  const first = open()
  first.write({ level: 'debug', text: 'too low' })
  for (const text of ['line one', 'line two', 'line three']) first.write({ level: 'info', text })
  await first.flush()

  const second = open()
  second.write({ level: 'error', text: 'line 4' })
  await second.flush()
  expect(await contents(second)).toEqual([
    ['2026-01-31-001.log', 'line one\nline two\n'],
    ['2026-01-31-002.log', 'line three\nline 4\n'],
  ])

  clock.time += 86_400_000
  // Its 40 bytes exceed any file, so it gets one to itself. "next" then makes a fourth file, and
  // the oldest goes.
  second.write({ level: 'info', text: 'a line that is longer than a whole file' })
  second.write({ level: 'info', text: 'next' })
  await second.flush()
  // The clock now says January 30, yet the line joins the newest file, filling it to exactly 5 +
  // 15 = 20 bytes.
  clock.time -= 2 * 86_400_000
  second.write({ level: 'info', text: 'clock set back' })
  await second.flush()
  expect(await contents(second)).toEqual([
    ['2026-01-31-002.log', 'line three\nline 4\n'],
    ['2026-02-01-001.log', 'a line that is longer than a whole file\n'],
    ['2026-02-01-002.log', 'next\nclock set back\n'],
  ])
})

it('keeps the lines when the disk refuses them, and tells who asks', async () => {
  const { files, open } = setup()
  const log = open()
  const append = files.append
  files.append = async () => {
    throw new Error('disk full')
  }
  log.write({ level: 'info', text: 'kept' })
  await expect(log.flush()).rejects.toThrow('disk full')
  files.append = append
  // Nothing is written again in between: the line must have outlived the failed attempt.
  await log.flush()
  expect(await contents(log)).toEqual([[expect.any(String), 'kept\n']])
})
