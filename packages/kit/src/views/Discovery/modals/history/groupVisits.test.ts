import { afterEach, expect, it, vi } from 'vitest'
import { groupVisits } from './groupVisits'

afterEach(() => vi.useRealTimers())

it('names days as people do, in the order in which they come up', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 30, 0, 30) })
  const times = {
    now: new Date(2026, 2, 30, 0, 10),
    minutesAgo: new Date(2026, 2, 29, 23, 50),
    earlier: new Date(2026, 2, 30, 0, 1),
    // Less than two days ago, and yet the day before yesterday.
    longAgo: new Date(2026, 2, 28, 23, 0),
    inTheMorning: new Date(2026, 2, 29, 1, 0),
  }
  const visits = Object.entries(times).map(([name, time]) => ({ name, createdAt: time.getTime() }))
  const groups = groupVisits(visits).map(({ title, data }) => [title, data.map(({ name }) => name)])
  expect(groups).toEqual([
    ['Today', ['now', 'earlier']],
    ['Yesterday', ['minutesAgo', 'inTheMorning']],
    ['Mar 28, 2026', ['longAgo']],
  ])
})
