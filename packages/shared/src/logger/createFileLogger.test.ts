/*
 * Runs createFileLogger over a platform in memory, with a clock that the tests move by days, and
 * checks the archive's content and which log files are kept. A second start over the same files
 * stands for a restart of the app. The archive is copied to a real folder since unzip reads from
 * the disk, so the machine needs that command.
 */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createMemoryPlatform } from '@platform/memory/index'
import { createLogFiles } from '@platform/common/createLogFiles'
import { expect, test, vi } from 'vitest'
import { createFileLogger } from './createFileLogger'

/** Each start gets a logger of its own over the same files. */
function setUp() {
  const platform = createMemoryPlatform()
  let day = 1
  // The day is read anew at each call, so nextDay also moves the clock of a logger that is already
  // open.
  const logFiles = createLogFiles({ ...platform, now: () => Date.UTC(2030, 0, day) })
  const start = () => createFileLogger({ ...platform, logFiles, isNativeAndroid: true })
  const expectFiles = async (names: string[]) => {
    // Logging gives no promise to wait for. The app goes to the background instead, and the folder
    // is listed until the names agree.
    platform.appState.change('background')
    const list = async () => (await platform.files.list('/cache/logs')).map(({ name }) => name)
    await vi.waitFor(async () => expect(await list()).toEqual(names))
  }
  return { start, files: platform.files, nextDay: () => (day += 1), expectFiles }
}

test('what was logged before a restart is in the archive, which a common tool opens', async () => {
  const setup = setUp()
  const first = setup.start()
  first.consoleFunc('before the restart ✓')
  // Wanted for its flush alone: the line has to be in the file before the second logger starts.
  await first.getLogFilePath('earlier')

  const second = setup.start()
  second.consoleFunc('after it')
  const path = await second.getLogFilePath('KelvraLogs-20300101T000000000Z')
  expect(path).toBe('file:///cache/logs_zip/KelvraLogs-20300101T000000000Z.zip')

  const folder = mkdtempSync(join(tmpdir(), 'logs-'))
  try {
    const archive = join(folder, 'logs.zip')
    writeFileSync(archive, await setup.files.readBytes(path))
    // Checks the archive's integrity; a failure gives an exit code other than 0, at which
    // execFileSync throws.
    execFileSync('unzip', ['-t', archive])
    expect(execFileSync('unzip', ['-p', archive], { encoding: 'utf8' })).toBe(
      'before the restart ✓\nafter it\n',
    )
  } finally {
    rmSync(folder, { recursive: true })
  }
})

test('a new file begins when the day or the room ends, and three are kept', async () => {
  const { start, nextDay, expectFiles } = setUp()
  const logger = start()
  const megabytes = 'x'.repeat(7 * 1024 * 1024)
  // Two texts make 14 MB. The third would make 21, over the limit of 20, and so opens the second
  // file.
  for (let count = 0; count < 3; count += 1) logger.consoleFunc(megabytes)
  await expectFiles(['2030-01-01-001.log', '2030-01-01-002.log'])

  nextDay()
  logger.consoleFunc('a new day')
  await expectFiles(['2030-01-01-001.log', '2030-01-01-002.log', '2030-01-02-001.log'])

  nextDay()
  logger.consoleFunc('another')
  // This would be the fourth file, so the oldest one went.
  await expectFiles(['2030-01-01-002.log', '2030-01-02-001.log', '2030-01-03-001.log'])
})
