/*
 * Checks on a real temporary folder that two services using the same key don't see each other's
 * values, and that awaited writes are found by a second store opened on that folder.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { createStore } from './createStore'

it('keeps what each service has, apart from the others', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'store-'))
  const before = createStore({ stateDir })
  const [members, orders] = await Promise.all([before.open<object>('members'), before.open<object>('orders')])
  await members.put('a', { name: 'Ada' })
  await orders.put('a', { amount: '1.5' })
  // Closed first, as the second store opens the same folder.
  await before.stop()

  const after = createStore({ stateDir })
  expect((await after.open('members')).get('a')).toEqual({ name: 'Ada' })
  expect((await after.open('orders')).get('a')).toEqual({ amount: '1.5' })
  await after.stop()
  await rm(stateDir, { recursive: true })
})
