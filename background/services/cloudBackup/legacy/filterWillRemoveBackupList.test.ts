/*
 * Checks which automatic backups are pruned at one fixed time. Each row gives their times and the
 * places of those that have to go.
 */
import { expect, it } from 'vitest'
import { filterWillRemoveBackupList } from './filterWillRemoveBackupList'

const now = new Date('2026-03-31T12:00').getTime()

const entry = (time: string, isManualBackup = false) => ({
  filename: time,
  isManualBackup,
  backupTime: new Date(time).getTime(),
  deviceInfo: { osName: 'Android', deviceName: 'Phone' },
  appVersion: '1.0.0',
  walletCount: 1,
  accountCount: 1,
})

// In the first row, 08:20 is kept for its month and 08:10, the newest of the other two, for its
// week, so 08:00 goes. The one from 11:30 is 24.5 hours old, which counts as 24 whole hours and
// not as more.
it.each([
  ['only the oldest of three', ['2026-03-29T08:00', '2026-03-29T08:10', '2026-03-29T08:20'], [0]],
  ['neither of two', ['2026-03-29T08:00', '2026-03-29T08:10'], []],
  [
    'the later listed of two equal ones beside a newer one',
    ['2026-03-29T08:00', '2026-03-29T08:00', '2026-03-29T09:00'],
    [1],
  ],
  ['what is a day old at most', ['2026-03-30T11:30', '2026-03-30T11:40', '2026-03-30T12:00'], []],
  ['one of 25 months, and none of 24', ['2024-02-29T12:00', '2024-03-31T11:00'], [0]],
  [
    'what is five weeks old beside a newer one',
    ['2026-02-20T12:00', '2026-02-23T12:00', '2026-03-20T12:00'],
    [0, 1],
  ],
  ['none where a month lies between', ['2026-01-31T12:00', '2026-02-28T12:00', '2026-03-31T12:00'], []],
])('removes %s', (_title, times, removed) => {
  const backups = times.map((time) => entry(time))
  // Far beyond 24 months, it would go in each row if manual ones weren't left out.
  const manual = entry('2020-01-01T00:00', true)
  expect(filterWillRemoveBackupList([manual, ...backups], now)).toEqual(
    removed.map((place) => backups[place]),
  )
})
