/*
 * Checks with fake timers that goOn settles although one session never answers.
 */
import { expect, it, vi } from 'vitest'
import type { Session } from './sessions'
import { standStill } from './standStill'

it('lets the other sites go on when one was just taken out and never answers', async () => {
  vi.useFakeTimers()
  // goOn sends only to sessions with a parent, so this rejection is not reached.
  const wallet: Session = { send: () => Promise.reject(new Error('Nobody asks the page')) }
  const goneSite: Session = { id: 'gone', parent: wallet, send: () => new Promise(() => undefined) }
  const { commands } = standStill({
    walletOrigin: '',
    listSessions: () => [wallet, goneSite],
    hasStrangers: () => false,
    findName: () => Promise.resolve('site'),
    tell: () => undefined,
  })
  const ended = vi.fn()
  void commands?.goOn?.(undefined).then(ended)
  // Matches the patience in standStill: goOn's own timer fires now and wins its race.
  await vi.advanceTimersByTimeAsync(1000)
  expect(ended).toHaveBeenCalled()
  vi.useRealTimers()
})
