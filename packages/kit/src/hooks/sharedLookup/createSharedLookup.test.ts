/*
 * Checks that a shared lookup asks once per key, asks again after an event, and lets a late answer
 * change nothing. Both cases emit on the real `appEventBus`, then wait with `settled`.
 */
import { expect, it, vi } from 'vitest'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { createSharedLookup } from './createSharedLookup'

const { AccountUpdate } = EAppEventBusNames
/**
 * A timer runs after the queued microtasks, so the batched lookups and their listeners are through
 * by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

it('asks once for all who want to know, and again after a change', async () => {
  let suffix = ''
  const find = vi.fn(async (key: string) => (key === 'bad' ? Promise.reject(new Error()) : key + suffix))
  const lookup = createSharedLookup({ keyOf: (key: string) => key, find, changes: [AccountUpdate] })
  const listener = vi.fn()
  const leave = ['a', 'a', 'b', 'bad'].map((key) => lookup.follow(key, () => listener(key)))
  await settled()
  // Four followers but three keys: 'a' is looked up once for two.
  expect(find).toHaveBeenCalledTimes(3)
  expect(listener).toHaveBeenCalledTimes(4)
  expect(['a', 'b', 'bad'].map(lookup.get)).toEqual(['a', 'b', undefined])

  suffix = '!'
  // Takes away the only follower of 'bad'. The refresh drops that key and asks for two, 3 + 2 = 5.
  leave.pop()?.()
  appEventBus.emit(AccountUpdate, undefined)
  await settled()
  expect(find).toHaveBeenCalledTimes(5)
  expect(lookup.get('a')).toBe('a!')

  for (const stop of leave) stop()
  appEventBus.emit(AccountUpdate, undefined)
  await settled()
  expect(find).toHaveBeenCalledTimes(5)
  expect(lookup.get('a')).toBeUndefined()
})

it('keeps the newer answer when an older lookup ends last', async () => {
  const answers: ((answer: string) => void)[] = []
  const find = () => new Promise<string>((resolve) => answers.push(resolve))
  const lookup = createSharedLookup({ keyOf: String, find, changes: [AccountUpdate] })
  const leave = lookup.follow('a', () => undefined)
  await settled()
  appEventBus.emit(AccountUpdate, undefined)
  await settled()
  // The refresh is answered before the first lookup.
  answers[1]?.('new')
  answers[0]?.('old')
  await settled()
  expect(lookup.get('a')).toBe('new')
  leave()
})
