/*
 * Pins down how large integers survive JSON, both directly and through the client's storage, and
 * that hostile input costs little time. Big integers travel as digits with an "n" in a string and
 * come back as bigint.
 */
import { expect, it } from 'vitest'
import { createClientStorage } from './createClientStorage'
import { safeJsonParse, safeJsonStringify } from './safeJson'

it('reads large numbers exactly, and leaves texts and fractions as they are', () => {
  const amount = 12_345_678_901_234_567_890n
  const message = {
    amount,
    debt: -amount,
    small: 5n,
    id: Number.MAX_SAFE_INTEGER,
    fraction: 0.300_000_000_000_000_04,
    text: `"${amount}, or [${amount}]`,
  }
  expect(safeJsonParse(safeJsonStringify(message))).toEqual(message)
  // Bare digits from a peer, without the "n": 12345678901234567890 is no safe integer, so it is
  // marked before the second parse.
  expect(safeJsonParse(`{"amount":${amount},"debt":[-${amount}]}`)).toEqual({ amount, debt: [-amount] })
  expect(safeJsonParse('no JSON')).toBe('no JSON')
})

it('keeps a request with large numbers, which would hold up all that are stored with it', async () => {
  const storage = await createClientStorage({ side: 'wallet' })
  const requests = [{ params: [{ value: 12_345_678_901_234_567_890n, data: '5' }] }]
  await storage.setItem('requests', requests)
  expect(await storage.getItem('requests')).toEqual(requests)
})

it('reads whatever a site sends in no time', () => {
  const digits = '1'.repeat(500_000)
  const quotes = String.raw`\"`.repeat(250_000)
  const start = performance.now()
  expect(safeJsonParse(JSON.stringify({ digits, quotes }))).toMatchObject({ digits })
  // Beyond 100 digits nothing is marked, and the plain number overflows.
  expect(safeJsonParse(`[${digits}]`)).toEqual([Infinity])
  // Invalid JSON fails in the first parse, before the slower pattern runs, and comes back
  // unchanged.
  for (const text of [`${digits}x`, `"${digits}${quotes}`]) expect(safeJsonParse(text)).toBe(text)
  expect(performance.now() - start).toBeLessThan(3000)
})
