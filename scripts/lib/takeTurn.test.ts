import { setTimeout } from 'node:timers/promises'
import { expect, it } from 'vitest'
import { takeTurn } from './takeTurn.mjs'

it('lets starts in one folder install and build one after the other', async () => {
  const running = new Set<number>()
  const start = async (id: number) => {
    const endTurn = await takeTurn()
    running.add(id)
    await setTimeout(50)
    expect([...running]).toEqual([id])
    running.delete(id)
    endTurn()
  }
  await Promise.all([1, 2, 3].map(start))
})
